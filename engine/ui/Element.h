// Base class of everything visible or touchable in the user interface: pictures, texts, and the game's own
// shapes, which fill their mesh in BuildMesh. An element covers its object's rectangle.
#pragma once

#include "engine/draw/Drawable.h"

namespace engine {

class Element : public Drawable {
 public:
  bool catchesTouches = true;  // false: touches reach the elements behind it

  Rect Area() const;  // the object's rectangle, in local units

  // The frontmost element that catches a touch at a point of the screen, in pixels from the lower left. It
  // ignores the object `except` and everything below it.
  static Element* At(Vector2 screen, const Object* except = nullptr);

  void OnCreated() override;

  FIELDS_WITH(Drawable, catchesTouches)
};

// An invisible element that catches touches: behind a board, around a small button.
class TouchArea : public Element {
 public:
  void BuildMesh(MeshBuilder&) override {}
};

}  // namespace engine
