// What a ray meets: the shapes themselves, where they are now. So what is seen is what is touched.
#pragma once

#include <optional>

#include "engine/model/Shape.h"

namespace engine {

struct Ray {
  Vector3 from{0}, way{0, 0, 1};  // the way is as long as 1

  Vector3 At(float distance) const { return from + way * distance; }
};

struct Hit {
  Shape* shape;
  size_t part;
  float distance;
  Vector3 place;
};

// The nearest of the active shapes, on these layers, that is touchable and seen from where the ray begins.
std::optional<Hit> FindNearest(const Ray& ray, int layers = -1);

}  // namespace engine
