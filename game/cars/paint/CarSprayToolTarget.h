// What a finger drags to spray: the place where the paint lands, with the can above it. Each event of the
// finger is a stroke. A finger that rests sprays nothing, unless the car turns below it (CarSprayTool.h).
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
  std::vector<Ref<Object>> widgetsToHide;   // hidden from the first touch on
  VisualStyleSet notPressedStyle, pressedStyle;

  void Init(Callback<Vector2> onDrag);  // onDrag gets the finger's place, in pixels of the screen
  void SprayFrom(Vector3 place);        // the cloud reaches from there to where the paint lands
  bool isDragging() const { return isDragging_; }
  Vector2 lastScreenPosition() const { return lastScreenPosition_; }

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnDisabled() override { Rest(); }  // it isn't told when the finger is lifted

  FIELDS(nozzle, sprayParticleSystem, widgetsToHide, notPressedStyle, pressedStyle)

 private:
  Callback<Vector2> onDrag_;
  int pointer_ = 0;  // of the finger that holds it; others are ignored
  bool isDragging_ = false;
  Vector2 lastScreenPosition_{0};

  bool IsMine(const PointerEvent& event) const { return isDragging_ && event.pointer == pointer_; }
  void SetPosition(const PointerEvent& event);
  void Rest();
};
