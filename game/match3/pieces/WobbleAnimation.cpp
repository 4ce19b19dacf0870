#include "game/match3/pieces/WobbleAnimation.h"

namespace QvMatch3 {

void WobbleAnimation::Init(const WobbleSettings* settings, Shown* shown) {
  settings_ = settings;
  shown_ = shown;
  time_ = 0;
}

Vector3 WobbleAnimation::scale() const {
  if (!settings_) return Vector3(1);
  float scale = settings_->scaleCurve.Evaluate(InverseLerp(0, settings_->duration, time_));
  if (!settings_->directDriveScaleCurve)
    scale = LerpUnclamped(settings_->startScale, settings_->endScale, scale);
  return {scale, scale, 1};
}

void WobbleAnimation::Update(float deltaTime) {
  if (!isActive()) return;
  time_ += deltaTime;
  if (shown_) shown_->wobbleLocalScale = scale();
}

}  // namespace QvMatch3
