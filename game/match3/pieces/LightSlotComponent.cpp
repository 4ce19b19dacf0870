#include "game/match3/pieces/LightSlotComponent.h"

#include "game/match3/kinds/Lists.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {
namespace {

const LightSlotSettings& Settings() {
  return Match3Settings::instance()->lightSlotSettings;
}

}  // namespace

float LightSlotComponent::IntensityChangeProcessor::currentIntensity() const {
  if (timeActive < change.delay) return 0;
  return change.Intensity(InverseLerp(change.delay, change.delay + change.duration, timeActive));
}

float LightSlotComponent::maxIntensity() {
  return Settings().maxIntensity;
}

void LightSlotComponent::AddIntensityChange(const IntensityChange& change) {
  auto free = std::ranges::find(intensityChanges, false, &IntensityChangeProcessor::isActive);
  if (free == intensityChanges.end()) free = intensityChanges.emplace(free);
  *free = {.change = change, .isActive = true};
  OnUpdate(0);
}

void LightSlotComponent::AddLight(float intensity) {
  AddLightWithDuration(intensity, Settings().fadeOut.duration);
}

void LightSlotComponent::AddLightWithDuration(float intensity, float duration) {
  IntensityChange change = Settings().fadeOut;
  change.intensityRange.min = intensity;
  change.duration = duration;
  AddIntensityChange(change);
}

void LightSlotComponent::AddLight(PermanentLight& light) {
  AddOnce(permanentLights, &light);
  OnUpdate(0);
}

void LightSlotComponent::RemoveLight(PermanentLight& light) {
  std::erase(permanentLights, &light);
  OnUpdate(0);
}

void LightSlotComponent::OnUpdate(float deltaTime) {
  float sum = 0;
  for (IntensityChangeProcessor& processor : intensityChanges) {
    if (!processor.isActive) continue;
    processor.timeActive += deltaTime;
    processor.isActive = processor.timeActive < processor.change.delay + processor.change.duration;
    if (processor.isActive) sum += processor.currentIntensity();
  }
  if (!lightBehaviour_) return;
  for (PermanentLight* light : permanentLights) sum += light->GetCurrentIntensity(*this);
  lightBehaviour_->SetLight(InverseLerp(0, maxIntensity(), sum));
}

}  // namespace QvMatch3
