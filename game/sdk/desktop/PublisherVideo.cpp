#include "game/sdk/desktop/PublisherVideo.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "game/core/QvUtil.h"
#include "game/shell/QvSoundSystem.h"

namespace Orvane::Desktop {

void PublisherVideo::OnEnabled() {
  left_ = duration;
  QvUtil::Show(running);
  QvUtil::Hide(ended);
  ShowTime();
}

void PublisherVideo::OnFrame() {
  if (left_ <= 0) return;
  if (left_ == duration) panel->Say("started");
  left_ -= Clock::UnscaledFrameTime();
  ShowTime();
  if (left_ > 0) return;
  QvUtil::Hide(running);
  QvUtil::Show(ended);
  QvSoundSystem::Play(SFXType::GiftPresented);
  panel->Say("earned");
}

void PublisherVideo::ShowTime() {
  QvUtil::ChangeText(countdown, static_cast<int64_t>(std::ceil(left_)));
}

}  // namespace Orvane::Desktop
