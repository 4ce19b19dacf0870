// The icon that the player drags onto a target to buy something. At rest it bobs towards the target.
#pragma once

#include "engine/draw/Trail.h"
#include "engine/steps/Runner.h"
#include "engine/ui/PointerEvents.h"
#include "game/Engine.h"

class DragToConfirm;

class DragButton : public Component,
                   public PointerDownHandler,
                   public PointerUpHandler,
                   public PointerClickHandler,
                   public BeginDragHandler,
                   public DragHandler,
                   public EndDragHandler {
 public:
  Ref<Trail> trailRenderer;
  Ref<Transform> offsetTransform, arrowOffsetTransform;  // moved by the bobbing

  void Init(DragToConfirm& owner);
  void StopAnimation();
  Vector3 grip() const { return grip_; }  // from the icon's middle to where the finger took it

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent&) override {}  // otherwise the panel would be clicked, and cancel
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  float DragThreshold() const override { return 12; }

  FIELDS(trailRenderer, offsetTransform, arrowOffsetTransform)

 private:
  DragToConfirm* panel_ = nullptr;
  int pointer_ = 0;  // of the finger that holds it
  bool isHeld_ = false, isDrag_ = false;
  Vector3 grip_{0};
  Runner animationEnum{*this};

  bool IsMine(const PointerEvent& event) const { return isHeld_ && event.pointer == pointer_; }
  void Rest();
  Steps DoAnimate();
};
