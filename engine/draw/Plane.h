// A flat transform, from an object to the world or back. Effects need no more of a transform, and it costs
// only a fraction of the work.
#pragma once

#include "engine/base/Maths.h"

namespace engine {

struct Plane {
  Vector2 x{1, 0}, y{0, 1}, origin{0};

  Plane() = default;
  explicit Plane(const Matrix4& matrix) : x(matrix[0]), y(matrix[1]), origin(matrix[3]) {}

  Vector2 Turn(Vector2 way) const { return x * way.x + y * way.y; }
  Vector2 Place(Vector2 place) const { return Turn(place) + origin; }

  float Scale() const { return std::sqrt(std::abs(Area())); }
  float Area() const { return x.x * y.y - x.y * y.x; }  // of a transformed square of 1; below 0 if mirrored

  // The inverse. If something was scaled to 0, there is none, and everything becomes 0.
  Plane Back() const {
    float area = Area();
    Plane back;
    back.x = area ? Vector2(y.y, -x.y) / area : Vector2(0);
    back.y = area ? Vector2(-y.x, x.x) / area : Vector2(0);
    back.origin = -back.Turn(origin);
    return back;
  }
};

inline Plane Lerp(const Plane& from, const Plane& to, float t) {
  Plane between;
  between.x = Lerp(from.x, to.x, t);
  between.y = Lerp(from.y, to.y, t);
  between.origin = Lerp(from.origin, to.origin, t);
  return between;
}

}  // namespace engine
