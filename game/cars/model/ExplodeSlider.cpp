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
  if (scene_) scene_->carModel->exploding.Stop();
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
  const bool isNeeded = enabled() && isStayingApart();
  if (unexplodeButton && !isNeeded) FadingPicture::Leave(unexplodeButton->object());
  QvUtil::SetActive(unexplodeButton.get(), isNeeded);
}

void ExplodeSlider::ButtonCallbacks_OnUnexplode() {
  if (scene_) scene_->carModel->exploding.Start(Unexplode());
}

// A hidden slider isn't told when a finger lets go of it.
void ExplodeSlider::OnDisabled() {
  UpdateButtonActive();
  LetGo();
}

// While a finger held the slider, the back key or the button may have started its return. That goes on.
void ExplodeSlider::LetGo() {
  if (scene_ && !scene_->carModel->exploding) scene_->carModel->exploding.Start(SpringOnSlider());
}

Steps ExplodeSlider::SpringOnSlider() {
  const float from = slider->value,
              to = scene_->carModel->explodeAnimation.ClosestFullTime(from, from - rest_);
  return Slide(to, std::abs(to - from), CarsDB::instance()->explosionSettings.sliderCurve);
}

Steps ExplodeSlider::Unexplode() {
  const auto& settings = CarsDB::instance()->explosionSettings;
  return Slide(0, settings.durationToReturn, settings.unexplodeTimeCurve);
}

Steps ExplodeSlider::Slide(float to, float duration, Curve curve) {
  isReturning_ = to == 0;
  UpdateButtonActive();
  const float from = slider->value;
  for (float time = 0; time < duration; time += co_await NextFrame{})
    MoveTo(Lerp(from, to, Eased(curve, time / duration)));
  MoveTo(to);
  isReturning_ = false;
}

// A finger may take the slider on its way, so rest_ follows it.
void ExplodeSlider::MoveTo(float value) {
  rest_ = value;
  slider->SetValue(value);
}
