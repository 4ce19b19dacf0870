#include "game/spare/LightingSwitcher.h"

#include "game/core/QvUtil.h"

void LightingSwitcher::OnStarted() {
  if (!treatments.empty()) Show(startingIndex);
}

void LightingSwitcher::CycleTreatments() {
  if (!treatments.empty()) Show((currentIndex_ + 1) % static_cast<int>(treatments.size()));
}

void LightingSwitcher::Show(int index) {
  const SkyboxLightingPair& shown = treatments.at(static_cast<size_t>(index));
  currentIndex_ = index;
  for (const SkyboxLightingPair& each : treatments) {
    if (each.lightingObject != shown.lightingObject) QvUtil::Hide(each.lightingObject.get());
    if (each.camera != shown.camera) QvUtil::Hide(each.camera.get());
  }
  QvUtil::Show(shown.lightingObject.get());
  QvUtil::Show(shown.camera.get());
  if (shown.camera) picture->eye = &shown.camera->transform();
  if (sunTransform) sunTransform->SetLocalEuler(shown.sunEulerAngles);
  picture->background = shown.background;
  picture->lamp = sunTransform ? WayToSun() : shown.lamp;
}

// Relative to the picture's camera.
Vector3 LightingSwitcher::WayToSun() const {
  const Quaternion eye = picture->eye ? picture->eye->Rotation() : Quaternion(1, 0, 0, 0);
  return glm::inverse(eye) * (sunTransform->Rotation() * Vector3(0, 0, -1));
}
