// Touch and mouse events of the user interface. A component implements the handlers that it needs.
//
// An event goes to the touched object or, if that doesn't handle this kind of event, to the nearest one above
// it that does. All its components with that handler are called. The objects that are found at the press also
// receive the release and the drags, wherever these happen.
#pragma once

#include <optional>

#include "engine/scene/Object.h"

namespace engine {

// Converts a point of the screen (in pixels from its lower left) to a point on the object's plane, in the
// object's own units. Absent if the object is seen from its edge, or has no size.
std::optional<Vector2> ScreenToLocal(const Transform& plane, Vector2 screen);

struct PointerEvent {
  int pointer = 0;      // 0 is the mouse; fingers count from 1
  Vector2 position{0};  // pixels of the screen, from its lower left
  Vector2 pressPosition{0};
  Vector2 delta{0};     // the movement since this pointer's last event
  Ref<Object> dragged;  // the object that receives this pointer's drags, once a drag has begun
  bool taken = false;   // ended without a release: by the system, or because a list took over the touch
  bool isShiftHeld = false;
  int wheel = 0;  // steps that the wheel was turned upward
};

class PointerDownHandler {
 public:
  virtual ~PointerDownHandler() = default;
  virtual void OnPointerDown(const PointerEvent& event) = 0;
};

class PointerUpHandler {
 public:
  virtual ~PointerUpHandler() = default;
  virtual void OnPointerUp(const PointerEvent& event) = 0;
};

// Pressed and released on the same object, without a drag of another object.
class PointerClickHandler {
 public:
  virtual ~PointerClickHandler() = default;
  virtual void OnPointerClick(const PointerEvent& event) = 0;
};

class BeginDragHandler {
 public:
  virtual ~BeginDragHandler() = default;
  virtual void OnBeginDrag(const PointerEvent& event) = 0;
};

class DragHandler {
 public:
  virtual ~DragHandler() = default;
  virtual void OnDrag(const PointerEvent& event) = 0;

  // How far a finger may move before a drag begins. An object with clickable contents needs a few pixels.
  virtual float DragThreshold() const { return 0; }

  // A press may become a drag of this object. Called whichever object receives the press.
  virtual void OnDragPossible(const PointerEvent&) {}
};

class EndDragHandler {
 public:
  virtual ~EndDragHandler() = default;
  virtual void OnEndDrag(const PointerEvent& event) = 0;
};

// A dragged object was released above this one.
class DropHandler {
 public:
  virtual ~DropHandler() = default;
  virtual void OnDrop(const PointerEvent& event) = 0;
};

// Mouse events that touch doesn't have. They go to the nearest object with a MouseHandler.
class MouseHandler {
 public:
  virtual ~MouseHandler() = default;
  virtual void OnMouseOver(const PointerEvent&) {}  // the mouse moved here with no button pressed
  virtual void OnMouseLeft(const PointerEvent&) {}
  virtual void OnRightButton(const PointerEvent&) {}  // was pressed
  virtual void OnWheel(const PointerEvent&) {}
};

}  // namespace engine
