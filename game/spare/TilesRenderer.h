// The floor and frame of a level in one shape, for a shader that takes the colour from one texture and the
// outline from another. The second texture coordinate of each vertex refers to the outline.
#pragma once

#include "game/match3/rendering/ShapeRenderer.h"

namespace QvMatch3 {

struct LevelDefinition;

class TilesRenderer : public ShapeRenderer {
 public:
  float slotSize = 1;
  float borderSize = 0.25f;

  void ShowLevel();  // shows the first level of the game
  void ShowLevel(const LevelDefinition& level);

  FIELDS_WITH(ShapeRenderer, slotSize, borderSize)

 private:
  void Add(const Mesh& part, const Rect& color, const Rect& outline);
};

}  // namespace QvMatch3
