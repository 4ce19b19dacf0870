// Cells on which a picture runs along, such as a belt or arrows. The picture's upper and lower edge fit
// together.
#pragma once

#include "game/match3/rendering/ShapeRenderer.h"

namespace QvMatch3 {

class RunningStrip : public ShapeRenderer {
 public:
  void Clear();
  // The picture's top goes first; offset is how far it has run, in cells. Where no other cell joins it, it
  // fades at both ends, each over so much of the cell.
  void AddCell(Vector2 centre, Vector2 way, float offset, Color color = {}, float fade = 0);
};

}  // namespace QvMatch3
