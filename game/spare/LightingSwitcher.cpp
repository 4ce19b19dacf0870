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
  }
  QvUtil::Show(shown.lightingObject.get());
  picture->background = shown.background;
  picture->lamp = shown.lamp;
}
