#include "game/rooms/screens/WideAspectBars.h"

#include "engine/base/Clock.h"
#include "engine/scene/Object.h"

void WideAspectBars::AnimateShow() {
  if (!object().activeSelf()) canvasGroup->alpha = 0;
  endAlpha_ = 1;
  object().SetActive(true);
}

void WideAspectBars::AnimateHide() {
  endAlpha_ = 0;
}

void WideAspectBars::Hide() {
  canvasGroup->alpha = endAlpha_ = 0;
  object().SetActive(false);
}

void WideAspectBars::OnFrame() {
  const float step = Clock::FrameTime() / duration;
  float& alpha = canvasGroup->alpha;
  if (alpha != endAlpha_) alpha = std::clamp(endAlpha_, alpha - step, alpha + step);
  if (alpha == 0 && endAlpha_ == 0) Hide();
}
