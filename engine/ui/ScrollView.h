// A window onto something larger: one of its children, the content, is dragged about behind it. Let go, it
// glides on, or to one of its parts; beyond its ends it gives way softly and comes back.
//
// Along an axis in which the content is not larger than the window, nothing moves.
#pragma once

#include "engine/draw/DrawGroup.h"
#include "engine/scene/Object.h"
#include "engine/ui/PointerEvents.h"

namespace engine {

class ScrollView : public DrawGroup, public BeginDragHandler, public DragHandler, public EndDragHandler {
 public:
  Ref<RectTransform> content;
  bool horizontal = true, vertical = true;
  float tremble = 12;         // how far a finger moves before it drags, so that it can click what is in here
  float glideTime = 0.35f;    // seconds in which the speed falls to about a third
  bool centresParts = false;  // it comes to rest only where a child of the content is in the middle

  std::optional<Rect> Clip() const override;

  // Shows that part of the content: (0, 1) is its upper left end. It stays there.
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
  std::optional<int> pointer_;  // that drags it; others have no say meanwhile
  Vector2 finger_{0};           // where the drag began
  Vector2 start_{0};            // where the content was then
  Vector2 last_{0};             // where it was in the last frame
  Vector2 written_{0};          // where it was put from here
  Vector2 speed_{0};
  Vector2 rest_{0};  // where it is on its way to, if it centres its parts

  Vector2 Place() const { return Vector2(content->LocalPosition()); }
  void SetPlace(Vector2 place);
  void SeeWhetherMoved();
  float Length(int axis) const;  // of the window
  bool Moves(int axis) const;
  float Back(int axis, float place) const;
  float Centred(int axis, float place) const;
};

}  // namespace engine
