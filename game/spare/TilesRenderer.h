// Floor and frame of a level in one shape, for a shader that takes the colour from one picture and the
// outline from another: the second place of each corner is the one in the outline.
#pragma once

#include "game/match3/rendering/ShapeRenderer.h"

namespace QvMatch3 {

struct LevelDefinition;

class TilesRenderer : public ShapeRenderer {
 public:
  float slotSize = 1;
  float borderSize = 0.25f;

  void ShowLevel();  // the first one of the game
  void ShowLevel(const LevelDefinition& level);

  FIELDS_WITH(ShapeRenderer, slotSize, borderSize)

 private:
  void Add(const Mesh& part, const Rect& color, const Rect& outline);
};

}  // namespace QvMatch3
