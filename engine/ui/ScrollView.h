// A window onto larger content, which is one of its children and can be dragged. After the release the
// content glides on, or stops at one of its parts. Pulled beyond its ends, it follows less and springs back.
//
// The content doesn't move along an axis in which it fits into the window.
#pragma once

#include "engine/draw/DrawGroup.h"
#include "engine/scene/Object.h"
#include "engine/ui/PointerEvents.h"

namespace engine {

class ScrollView : public DrawGroup, public BeginDragHandler, public DragHandler, public EndDragHandler {
 public:
  Ref<RectTransform> content;
  bool horizontal = true, vertical = true;
  float tremble = 12;  // how far a finger moves before it drags: less than that is a click on the content
  float glideTime = 0.35f;    // seconds in which the speed falls to about a third
  bool centresParts = false;  // stops only where a child of the content is in the middle

  std::optional<Rect> Clip() const override;

  // Moves the content at once, so that this part of it is visible: (0, 1) is its upper left end.
  void ScrollTo(Vector2 part);

  void OnCreated() override;
  void OnLateFrame() override;
  void OnDisabled() override;

  float DragThreshold() const override { return tremble; }
  void OnDragPossible(const PointerEvent&) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

  FIELDS(content, horizontal, vertical, tremble, glideTime, centresParts)

 private:
  std::optional<int> pointer_;  // the pointer that drags the content; others are ignored
  Vector2 finger_{0};           // where the drag began
  Vector2 start_{0};            // where the content was then
  Vector2 last_{0};             // where it was in the last frame
  Vector2 written_{0};          // the place that this class set last
  Vector2 speed_{0};
  Vector2 rest_{0};  // where the content will stop, if it centres its parts

  Vector2 Place() const { return Vector2(content->LocalPosition()); }
  void SetPlace(Vector2 place);
  void SeeWhetherMoved();
  float Length(int axis) const;  // of the window
  bool Moves(int axis) const;
  float Back(int axis, float place) const;
  float Centred(int axis, float place) const;
};

}  // namespace engine
