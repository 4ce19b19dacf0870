// A value between two ends, shown by a fill and a knob. If not interactable, it serves as a progress bar.
//
// Anchors place both parts in their parents: the fill reaches from the left end to the value, the knob is at
// the value. Their own size is added, so a round fill that is as long as it is high stays round near 0.
#pragma once

#include "engine/scene/Object.h"
#include "engine/ui/PointerEvents.h"

namespace engine {

class Slider : public Component, public PointerDownHandler, public DragHandler {
 public:
  float min = 0, max = 1;
  float value = 0;
  bool interactable = true;
  Ref<RectTransform> fill, knob;
  CallList onChange;  // called with the new value

  void SetValue(float to);

  void OnFieldsWritten() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;

  HANDLERS(SetValue)
  FIELDS(min, max, value, interactable, fill, knob, onChange)

 private:
  float grip_ = 0;  // from the finger to the knob's middle

  void Follow(const PointerEvent& event);
  void Show();
};

}  // namespace engine
