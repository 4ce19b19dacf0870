#include "game/match3/pieces/LightSlotComponent.h"

#include "game/match3/board/Match3Board.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

float LightSlotComponent::IntensityChangeProcessor::currentIntensity() const {
  if (timeActive < change.delay) return 0;
  return change.Intensity(InverseLerp(change.delay, change.delay + change.duration, timeActive));
}

const LightSlotSettings& LightSlotComponent::settings() const {
  return board_.tuning.lightSlotSettings;
}

void LightSlotComponent::AddIntensityChange(const IntensityChange& change) {
  auto free = std::ranges::find(intensityChanges, false, &IntensityChangeProcessor::isActive);
  if (free == intensityChanges.end()) free = intensityChanges.emplace(free);
  *free = {.change = change, .isActive = true};
  Shine(0);
}

void LightSlotComponent::AddLight(float intensity) {
  AddLightWithDuration(intensity, settings().fadeOut.duration);
}

void LightSlotComponent::AddLightWithDuration(float intensity, float duration) {
  IntensityChange change = settings().fadeOut;
  change.intensityRange.min = intensity;
  change.duration = duration;
  AddIntensityChange(change);
}

void LightSlotComponent::AddLight(PermanentLight& light) {
  AddOnce(permanentLights, &light);
  Shine(0);
}

void LightSlotComponent::RemoveLight(PermanentLight& light) {
  std::erase(permanentLights, &light);
  Shine(0);
}

void LightSlotComponent::Shine(float deltaTime) {
  float sum = 0;
  isLit_ = !permanentLights.empty();
  for (IntensityChangeProcessor& processor : intensityChanges) {
    if (!processor.isActive) continue;
    processor.timeActive += deltaTime;
    processor.isActive = processor.timeActive < processor.change.delay + processor.change.duration;
    if (processor.isActive) sum += processor.currentIntensity();
    isLit_ |= processor.isActive;
  }
  for (PermanentLight* light : permanentLights) sum += light->GetCurrentIntensity(*this);
  shown.brightness = InverseLerp(0, settings().maxIntensity, sum);
}

}  // namespace QvMatch3
