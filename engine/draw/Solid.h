// Triangles of a solid thing, with what light and a skeleton need of each corner: plain data. A thing without
// a skeleton hangs on bone 0.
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

// The same of a thing without a skeleton, as the device has it.
struct ShapeVertex {
  Vector3 position{0};
  std::array<int8_t, 4> normal{};
  Color32 color;
  std::array<uint16_t, 2> uv{};  // from 0 to 1

  explicit ShapeVertex(const SolidVertex& corner);
};
static_assert(sizeof(ShapeVertex) == 24);

struct Solid {
  static constexpr size_t mostBones = 56;  // that a phone's shaders surely have room for

  std::vector<SolidVertex> vertices;
  std::vector<uint32_t> triangles;  // three vertices each, counter-clockwise as seen from outside
  std::vector<Vector2> otherUvs;    // a second one for each vertex; or none at all
};

}  // namespace engine
