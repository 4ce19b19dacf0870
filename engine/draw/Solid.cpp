#include "engine/draw/Solid.h"

namespace engine {

ShapeVertex::ShapeVertex(const SolidVertex& corner) : position(corner.position), color(corner.color) {
  for (int axis : {0, 1, 2}) {
    normal[static_cast<size_t>(axis)] =
        static_cast<int8_t>(std::round(std::clamp(corner.normal[axis], -1.0f, 1.0f) * 127));
  }
  for (int axis : {0, 1}) {
    uv[static_cast<size_t>(axis)] = static_cast<uint16_t>(std::round(Clamp01(corner.uv[axis]) * 65535));
  }
}

}  // namespace engine
