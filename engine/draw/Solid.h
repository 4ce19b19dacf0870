// The triangles of a solid, with the normals, colours and bones of their corners. Plain data. A solid without
// a skeleton uses only bone 0.
#pragma once

#include "engine/draw/Mesh.h"

namespace engine {

struct SolidVertex {
  Vector3 position{0};
  Vector3 normal{0, 0, 1};
  Vector2 uv{0};
  Color32 color;
  std::array<uint8_t, 4> bones{}, weights{255, 0, 0, 0};  // the weights add up to 255
};

// A smaller vertex for solids without a skeleton, as the device stores it.
struct ShapeVertex {
  Vector3 position{0};
  std::array<int8_t, 4> normal{};
  Color32 color;
  std::array<uint16_t, 2> uv{};  // from 0 to 1

  explicit ShapeVertex(const SolidVertex& corner);
};
static_assert(sizeof(ShapeVertex) == 24);

struct Solid {
  static constexpr size_t mostBones = 56;  // that any phone's shaders have room for

  std::vector<SolidVertex> vertices;
  std::vector<uint32_t> triangles;  // three vertices each, counter-clockwise as seen from outside
  std::vector<Vector2> otherUvs;    // second texture coordinates, one per vertex; or empty
};

}  // namespace engine
