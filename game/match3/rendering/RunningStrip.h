// Draws a picture that runs along over cells, such as a belt or arrows. The picture's upper and lower edge
// must match.
#pragma once

#include "game/match3/rendering/ShapeRenderer.h"

namespace QvMatch3 {

class RunningStrip : public ShapeRenderer {
 public:
  void Clear();
  // The picture runs along `way`, with its top in front; offset is how far it has run, in cells. At the ends
  // of a strip the picture can fade: fade is the share of the cell that this takes at each end.
  void AddCell(Vector2 centre, Vector2 way, float offset, Color color = {}, float fade = 0);
};

}  // namespace QvMatch3
