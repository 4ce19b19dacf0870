// The base of everything in the interface that is seen or touched: pictures, texts, and shapes of the game's
// own, which fill their mesh in BuildMesh. Its place is its object's rectangle.
#pragma once

#include "engine/draw/Drawable.h"

namespace engine {

class Element : public Drawable {
 public:
  bool catchesTouches = true;  // else they go on to what lies behind

  Rect Area() const;  // its rectangle, in its own units

  // The topmost one that catches a touch at a point of the screen, in pixels from the lower left: the same
  // order in which everything is drawn, from the front. What `except` names, and all below it, counts as not
  // there.
  static Element* At(Vector2 screen, const Object* except = nullptr);

  void OnCreated() override;

  FIELDS_WITH(Drawable, catchesTouches)
};

// Catches touches where nothing is to be seen: behind a board, around a small button.
class TouchArea : public Element {
 public:
  void BuildMesh(MeshBuilder&) override {}
};

}  // namespace engine
