// Cuts meshes off at the edges of a rectangle that may lie, turned and scaled, anywhere in the world. Done on
// the triangles, so that clipped and other things can be drawn together.
#pragma once

#include <array>
#include <cstddef>

#include "engine/draw/Mesh.h"

namespace engine {

struct Clip {
  // Each with its normal towards the inside: dot(plane, (point, 1)) is below 0 for what is cut off.
  std::array<Vector4, 4> planes;

  static Clip To(const Rect& area, const Matrix4& toWorld);

  // All triangles of the mesh; their vertices are those from the first one on.
  void Apply(Mesh& mesh, size_t firstVertex) const;

  bool operator==(const Clip&) const = default;
};

}  // namespace engine
