#include "game/core/RealTime.h"

#include "engine/base/Clock.h"
#include "engine/scene/World.h"

RealTime* RealTime::Get() {
  if (shared->mInst || shared->applicationIsQuitting) return shared->mInst;
  Object* object = World::Create("_RealTime");
  World::Keep(*object);
  RealTime* made = object->Add<RealTime>();
  made->mRealTime = made->mRealTimeIgnoreApplicationPause = static_cast<float>(Clock::RealTime());
  shared->mInst = made;
  return made;
}

float RealTime::time() {
  RealTime* real = Get();
  return real ? real->mRealTime : static_cast<float>(Clock::RealTime());
}

float RealTime::deltaTime() {
  RealTime* real = Get();
  return real ? real->mRealDelta : 0;
}

float RealTime::deltaTimeIgnoreApplicationPause() {
  RealTime* real = Get();
  return real ? real->mRealDeltaIgnoreApplicationPause : 0;
}

int64_t RealTime::frameDateTime() {
  RealTime* real = Get();
  if (!real) return Clock::UtcTicks();
  if (!std::exchange(real->isCurrentFrameTimeSet, true)) real->currentFrameTime = Clock::UtcTicks();
  return real->currentFrameTime;
}

void RealTime::OnFrame() {
  double now = Clock::RealTime();
  mRealDelta = static_cast<float>(now - mRealTime);
  mRealDeltaIgnoreApplicationPause = static_cast<float>(now - mRealTimeIgnoreApplicationPause);
  mRealTime = mRealTimeIgnoreApplicationPause = static_cast<float>(now);
  currentFrameTime = Clock::UtcTicks();
  isCurrentFrameTimeSet = true;
}

void RealTime::OnAppPaused(bool) {
  mRealTime = static_cast<float>(Clock::RealTime());
  mRealDelta = 0;
}

void RealTime::OnDestroyed() {
  shared->applicationIsQuitting = true;
}
