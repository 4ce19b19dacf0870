// Cuts meshes off at the edges of a rectangle, which may be turned and scaled in the world. The triangles
// themselves are cut, so that clipped and unclipped shapes can be drawn together.
#pragma once

#include <array>
#include <cstddef>

#include "engine/draw/Mesh.h"

namespace engine {

struct Clip {
  // The normals point inwards: dot(plane, (point, 1)) is below 0 for points that are cut off.
  std::array<Vector4, 4> planes;

  static Clip To(const Rect& area, const Matrix4& toWorld);

  // Cuts all triangles of the mesh, whose vertices begin at firstVertex.
  void Apply(Mesh& mesh, size_t firstVertex) const;

  bool operator==(const Clip&) const = default;
};

}  // namespace engine
