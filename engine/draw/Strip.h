// A band along a line, for trails and lightning. The picture's left side is at the first point.
#pragma once

#include <span>

#include "engine/draw/MeshBuilder.h"

namespace engine {

struct StripPoint {
  Vector2 place{0};
  float width = 1;
  Color32 color;
};

void AddStrip(MeshBuilder& mesh, std::span<const StripPoint> points, const Rect& uv, Tone tone);

}  // namespace engine
