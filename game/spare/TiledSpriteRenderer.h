// A strip with a repeated picture, such as a conveyor belt. The material must repeat its texture. Changing
// the material's textureOffset moves the strip.
#pragma once

#include "game/match3/rendering/ShapeRenderer.h"

namespace QvMatch3 {

class TiledSpriteRenderer : public ShapeRenderer {
 public:
  void Clear();
  void DrawRectangle(const Rect& place, const Rect& uv);
};

}  // namespace QvMatch3
