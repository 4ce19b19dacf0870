// The slider that pulls the car apart and puts it together again. When it is let go or hidden, it moves on
// until each group of parts is either on the car or completely off.
#pragma once

#include "engine/ui/Slider.h"
#include "game/cars/model/CarScene.h"

class ExplodeSlider : public Component,
                      public PointerDownHandler,
                      public DragHandler,
                      public PointerUpHandler {
 public:
  Ref<Slider> slider;
  Ref<RectTransform> unexplodeButton;  // puts the car together; as a child it would also drag the slider

  void Init(CarScene* shown);  // hides the slider if no part can leave
  bool isExploded() const { return slider->value > 0; }
  bool isStayingApart() const { return isExploded() && !isReturning_; }

  void StopSlider();  // stops it where it is
  void Reset();       // puts the car together at once
  Steps Unexplode();

  void ButtonCallbacks_OnUnexplode();
  void SliderCallback_OnValueChanged();
  void OnPointerDown(const PointerEvent&) override { StopSlider(); }
  void OnDrag(const PointerEvent&) override { StopSlider(); }
  void OnPointerUp(const PointerEvent&) override { LetGo(); }
  void OnEnabled() override { UpdateButtonActive(); }
  void OnDisabled() override;
  void OnDestroyed() override { StopSlider(); }  // the car may live longer

  HANDLERS(ButtonCallbacks_OnUnexplode, SliderCallback_OnValueChanged)
  FIELDS(slider, unexplodeButton)

 private:
  Ref<CarScene> scene_;
  bool isReturning_ = false;  // by itself, to where the car is together
  float rest_ = 0;            // its value before it was dragged

  void LetGo();
  Steps SpringOnSlider();
  Steps Slide(float to, float duration, Curve curve);
  void MoveTo(float value);  // without a finger
  void UpdateButtonActive();
};
