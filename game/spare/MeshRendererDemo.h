// A grid whose points lie a little beside their places: to try out pictures and shaders on.
#pragma once

#include "game/match3/rendering/ShapeRenderer.h"

namespace QvMatch3 {

class MeshRendererDemo : public ShapeRenderer {
 public:
  float distance = 0.2f;  // between two points
  int32_t rows = 4, columns = 5;

  void DoUpdateMesh();

  FIELDS_WITH(ShapeRenderer, distance, rows, columns)
};

}  // namespace QvMatch3
