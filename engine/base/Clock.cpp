#include "engine/base/Clock.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>

#include "engine/base/Static.h"

namespace engine {
namespace {

using std::chrono::duration_cast;

constexpr int64_t ticksAtEpoch = 621'355'968'000'000'000;  // 1 January 1970

class MachineClock : public ClockSource {
 public:
  double Seconds() override {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
  }

  int64_t UtcTicks() override {
    auto now = std::chrono::system_clock::now().time_since_epoch();
    return ticksAtEpoch + duration_cast<std::chrono::nanoseconds>(now).count() / 100;
  }

  int64_t LocalTicks() override {
    std::time_t now = std::time(nullptr);
    std::tm local{};
    tzset();  // the player may have travelled since the last time
    localtime_r(&now, &local);
    return UtcTicks() + local.tm_gmtoff * int64_t{10'000'000};
  }
};

MachineClock machine;

struct State {
  ClockSource* source = &machine;
  double start = source->Seconds();
  double frameStart = start;
  double time = 0, unscaledTime = 0;
  float frameTime = 0, unscaledFrameTime = 0;
  float scale = 1;
  int64_t frame = 1;

  void NextProgram() { *this = State{source}; }
};

Static<State> state;

}  // namespace

float Clock::FrameTime() {
  return state->frameTime;
}
float Clock::UnscaledFrameTime() {
  return state->unscaledFrameTime;
}
double Clock::Time() {
  return state->time;
}
double Clock::UnscaledTime() {
  return state->unscaledTime;
}
double Clock::RealTime() {
  return state->source->Seconds() - state->start;
}
int64_t Clock::Frame() {
  return state->frame;
}
bool Clock::IsDue(float rate) {
  if (rate <= 0) return true;
  const double now = UnscaledTime() * double{rate}, step = UnscaledFrameTime() * rate;
  return std::floor(now) != std::floor(now - step);
}
int64_t Clock::UtcTicks() {
  return state->source->UtcTicks();
}
int64_t Clock::LocalTicks() {
  return state->source->LocalTicks();
}

float Clock::TimeScale() {
  return state->scale;
}
void Clock::SetTimeScale(float scale) {
  state->scale = std::max(scale, 0.0f);
}

void Clock::Use(ClockSource* source) {
  state->source = source ? source : &machine;
  state->start = state->frameStart = state->source->Seconds();
}

void Clock::BeginFrame() {
  State& s = *state;
  double now = s.source->Seconds();
  s.unscaledFrameTime = static_cast<float>(std::clamp(now - s.frameStart, 0.0, double{longestFrame}));
  s.frameTime = s.unscaledFrameTime * s.scale;
  s.frameStart = now;
  s.unscaledTime += s.unscaledFrameTime;
  s.time += s.frameTime;
  ++s.frame;
}

}  // namespace engine
