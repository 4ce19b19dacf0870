// A strip on which one picture repeats, such as a belt. Its material has to repeat the picture; whoever moves
// the material's textureOffset lets the strip run.
#pragma once

#include "game/match3/rendering/ShapeRenderer.h"

namespace QvMatch3 {

class TiledSpriteRenderer : public ShapeRenderer {
 public:
  void Clear();
  void DrawRectangle(const Rect& place, const Rect& uv);
};

}  // namespace QvMatch3
