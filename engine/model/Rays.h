// Finds the shapes that a ray hits, by their triangles as they are now. So touch matches what is visible.
#pragma once

#include <optional>

#include "engine/model/Shape.h"

namespace engine {

struct Ray {
  Vector3 from{0}, way{0, 0, 1};  // way has a length of 1

  Vector3 At(float distance) const { return from + way * distance; }
};

struct Hit {
  Shape* shape;
  size_t part;
  float distance;
  Vector3 place;
};

// The nearest active shape on these layers that is touchable, and visible from the ray's start.
std::optional<Hit> FindNearest(const Ray& ray, int layers = -1);

}  // namespace engine
