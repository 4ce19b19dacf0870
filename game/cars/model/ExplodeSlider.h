// Pulls the car that is shown apart, and puts it together again. Let go, it goes on to where a group of parts
// has left, or none has yet.
#pragma once

#include "engine/ui/Slider.h"
#include "game/cars/model/CarScene.h"

class ExplodeSlider : public Component, public PointerDownHandler, public PointerUpHandler {
 public:
  Ref<Slider> slider;
  Ref<RectTransform> unexplodeButton;  // beside it, while the car is apart: below it, a finger would drag it

  void Init(CarScene* shown);  // hidden where nothing can leave
  bool isExploded() const { return slider->value > 0; }

  void StopSlider();  // where it is
  void Reset();       // together, at once
  Steps Unexplode();

  void ButtonCallbacks_OnUnexplode();
  void SliderCallback_OnValueChanged();
  void OnPointerDown(const PointerEvent&) override { StopSlider(); }
  void OnPointerUp(const PointerEvent&) override;
  void OnEnabled() override { UpdateButtonActive(); }
  void OnDisabled() override { UpdateButtonActive(); }

  HANDLERS(ButtonCallbacks_OnUnexplode, SliderCallback_OnValueChanged)
  FIELDS(slider, unexplodeButton)

 private:
  Ref<CarScene> scene_;
  Runner sliderAnim{*this};
  bool isReturning_ = false;  // to where the car is together
  float rest_ = 0;            // where it was before somebody dragged it

  Steps SpringOnSlider();
  void MoveTo(float value);  // by itself
  void UpdateButtonActive();
};
