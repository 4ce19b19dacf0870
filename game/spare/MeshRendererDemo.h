// A grid with slightly displaced points, for trying out textures and shaders.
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
