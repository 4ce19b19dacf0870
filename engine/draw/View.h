// Projects the world onto a rectangle of pixels. Screen positions are pixels from the lower left, with the
// depth along the view in z. Plain values: cameras make them, and code without a camera can make its own.
#pragma once

#include "engine/base/Maths.h"

namespace engine {

struct View {
  Matrix4 toCamera{1};
  Matrix4 projection{1};
  Vector2 pixels{1080, 1920};

  Vector3 ToScreen(Vector3 world) const;
  Vector3 ToWorld(Vector3 screen) const;

  // One unit is one pixel of the screen, and the origin is its middle.
  static View Screen();

  bool operator==(const View&) const = default;
};

}  // namespace engine
