#include "game/cars/model/ExplodeSlider.h"

#include "game/cars/model/CarsDB.h"
#include "game/core/QvUtil.h"
#include "game/match3/tuning/Eased.h"

using QvMatch3::Eased;

void ExplodeSlider::Init(CarScene* shown) {
  scene_ = shown;
  QvUtil::SetActive(this, scene_ && scene_->carModel->explodeAnimation.hasParts());
  SliderCallback_OnValueChanged();
}

void ExplodeSlider::Reset() {
  StopSlider();
  rest_ = 0;
  slider->SetValue(0);
}

void ExplodeSlider::SliderCallback_OnValueChanged() {
  QvUtil::SetActive(unexplodeButton.get(), isExploded());
  if (scene_) scene_->carModel->explodeAnimation.SetTimeTo(slider->value);
}

void ExplodeSlider::ButtonCallbacks_OnUnexplode() {
  sliderAnim.Start(Unexplode());
}

void ExplodeSlider::OnPointerUp(const PointerEvent&) {
  sliderAnim.Start(SpringOnSlider());
}

Steps ExplodeSlider::SpringOnSlider() {
  if (!scene_) co_return;
  const auto& settings = CarsDB::instance()->explosionSettings;
  const float from = slider->value,
              to = scene_->carModel->explodeAnimation.ClosestFullTime(from, from - rest_);
  const float duration = std::abs(to - from);  // a second for all of the way
  rest_ = to;
  for (float time = 0; time < duration; time += co_await NextFrame{})
    slider->SetValue(Lerp(from, to, Eased(settings.sliderCurve, time / duration)));
  slider->SetValue(to);
}

Steps ExplodeSlider::Unexplode() {
  const auto& settings = CarsDB::instance()->explosionSettings;
  const float from = slider->value;
  rest_ = 0;
  for (float time = 0; time < settings.durationToReturn; time += co_await NextFrame{})
    slider->SetValue(Lerp(from, 0.0f, Eased(settings.unexplodeTimeCurve, time / settings.durationToReturn)));
  slider->SetValue(0);
}
