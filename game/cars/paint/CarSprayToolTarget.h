// What a finger drags to spray: the place that the paint lands on, with the can above it. Each of its events
// is a stroke; one that just lies there sprays nothing.
#pragma once

#include "engine/base/Callback.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/ui/PointerEvents.h"
#include "game/core/VisualStyleSet.h"

class CarSprayToolTarget : public Component,
                           public PointerDownHandler,
                           public PointerUpHandler,
                           public DragHandler {
 public:
  Ref<Transform> nozzle;
  Ref<ParticleSystem> sprayParticleSystem;  // flies along its x axis
  std::vector<Ref<Object>> widgetsToHide;   // from the first touch on
  VisualStyleSet notPressedStyle, pressedStyle;

  void Init(Callback<Vector2> onDrag);  // told the finger's places, in pixels of the screen
  void SprayFrom(Vector3 place);        // the cloud reaches from there to where the paint lands
  bool isDragging() const { return isDragging_; }
  Vector2 lastScreenPosition() const { return lastScreenPosition_; }

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnDisabled() override { Rest(); }  // nobody tells it that the finger is lifted

  FIELDS(nozzle, sprayParticleSystem, widgetsToHide, notPressedStyle, pressedStyle)

 private:
  Callback<Vector2> onDrag_;
  int pointer_ = 0;  // a second finger does not take it away from the first
  bool isDragging_ = false;
  Vector2 lastScreenPosition_{0};

  bool IsMine(const PointerEvent& event) const { return isDragging_ && event.pointer == pointer_; }
  void SetPosition(const PointerEvent& event);
  void Rest();
};
