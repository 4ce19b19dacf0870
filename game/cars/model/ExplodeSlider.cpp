#include "game/cars/model/ExplodeSlider.h"

#include "game/cars/model/CarsDB.h"
#include "game/core/QvUtil.h"
#include "game/match3/tuning/Eased.h"
#include "game/shell/FadingPicture.h"

using QvMatch3::Eased;

void ExplodeSlider::Init(CarScene* shown) {
  scene_ = shown;
  QvUtil::SetActive(this, scene_ && scene_->carModel->explodeAnimation.hasParts());
  SliderCallback_OnValueChanged();
}

void ExplodeSlider::StopSlider() {
  sliderAnim.Stop();
  isReturning_ = false;
  UpdateButtonActive();
}

void ExplodeSlider::Reset() {
  StopSlider();
  rest_ = 0;
  slider->SetValue(0);
}

void ExplodeSlider::SliderCallback_OnValueChanged() {
  UpdateButtonActive();
  if (scene_) scene_->carModel->explodeAnimation.SetTimeTo(slider->value);
}

void ExplodeSlider::UpdateButtonActive() {
  const bool isNeeded = enabled() && isExploded() && !isReturning_;
  if (unexplodeButton && !isNeeded) FadingPicture::Leave(unexplodeButton->object());
  QvUtil::SetActive(unexplodeButton.get(), isNeeded);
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
  for (float time = 0; time < duration; time += co_await NextFrame{})
    MoveTo(Lerp(from, to, Eased(settings.sliderCurve, time / duration)));
  MoveTo(to);
}

Steps ExplodeSlider::Unexplode() {
  isReturning_ = true;
  UpdateButtonActive();
  const auto& settings = CarsDB::instance()->explosionSettings;
  const float from = slider->value;
  for (float time = 0; time < settings.durationToReturn; time += co_await NextFrame{})
    MoveTo(Lerp(from, 0.0f, Eased(settings.unexplodeTimeCurve, time / settings.durationToReturn)));
  MoveTo(0);
  isReturning_ = false;
}

// A finger may take the slider on its way, so rest_ follows it.
void ExplodeSlider::MoveTo(float value) {
  rest_ = value;
  slider->SetValue(value);
}
