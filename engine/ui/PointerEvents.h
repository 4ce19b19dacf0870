// What a finger or the mouse does to the interface. A component that wants to hear of it implements the
// handlers of the kinds that it needs.
//
// An event belongs to the nearest object, at or above what was touched, that handles its kind; all its
// components that do are called. From the press on the same object hears of the release and of the drags,
// wherever they happen.
#pragma once

#include <optional>

#include "engine/scene/Object.h"

namespace engine {

// Where a point of the screen (in pixels from its lower left) lies on the plane of an object, in the object's
// own units. None for an object that is seen from its edge, or shrunk to nothing.
std::optional<Vector2> ScreenToLocal(const Transform& plane, Vector2 screen);

struct PointerEvent {
  int pointer = 0;      // which finger or button
  Vector2 position{0};  // pixels of the screen, from its lower left
  Vector2 pressPosition{0};
  Vector2 delta{0};     // the way since this pointer's last event
  Ref<Object> dragged;  // the object that hears of this pointer's drags, once one has begun
  bool taken = false;   // it ends because the system took it away, or a list that it drags: nobody let go
  bool isShiftHeld = false;
  int wheel = 0;  // steps that it was turned upward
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

// Pressed and let go on the same object, without a drag that belongs to another one.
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

  // How far a finger may tremble before it drags. Whatever has things to click in it needs a few pixels.
  virtual float DragThreshold() const { return 0; }

  // A finger came down that may drag this one, whoever else hears of the press.
  virtual void OnDragPossible(const PointerEvent&) {}
};

class EndDragHandler {
 public:
  virtual ~EndDragHandler() = default;
  virtual void OnEndDrag(const PointerEvent& event) = 0;
};

// Something that was dragged is let go above this one.
class DropHandler {
 public:
  virtual ~DropHandler() = default;
  virtual void OnDrop(const PointerEvent& event) = 0;
};

// What a mouse does besides being a finger. Its events go to the nearest object that handles any of them.
class MouseHandler {
 public:
  virtual ~MouseHandler() = default;
  virtual void OnMouseOver(const PointerEvent&) {}  // it moved here while nothing was pressed
  virtual void OnMouseLeft(const PointerEvent&) {}
  virtual void OnRightButton(const PointerEvent&) {}  // was pressed
  virtual void OnWheel(const PointerEvent&) {}
};

}  // namespace engine
