// All that is drawn along and below a set of cells: the floor, the frame, the shadows of both. Each has a
// renderer of its own, since other things are drawn between them.
#pragma once

#include "game/match3/rendering/BorderTilemapRenderer.h"
#include "game/match3/rendering/TilesBorderRenderer.h"

namespace QvMatch3 {

class TilesFrame : public Component {
 public:
  std::vector<Ref<TilesBorderRenderer>> borders, floors;
  std::vector<Ref<TilesBorderRenderer>> darkFloors;  // for every other cell; the floors then cover the rest
  std::vector<Ref<BorderTilemapRenderer>> covers;

  void Show(TilesSlotsProvider& slots);

  FIELDS(borders, floors, darkFloors, covers)
};

}  // namespace QvMatch3
