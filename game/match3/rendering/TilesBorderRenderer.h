// Shows a frame around a set of cells, or a floor under them. A board has several: for itself, for its belts,
// for the cells of a hint.
#pragma once

#include "game/match3/rendering/BorderMesh.h"
#include "game/match3/rendering/ShapeRenderer.h"

namespace QvMatch3 {

class TilesBorderRenderer : public ShapeRenderer {
 public:
  float slotSize = 1;
  float borderSize = 0.25f;
  float borderOffset = 0;
  bool dontConnectDiagonalSlots = false;

  void ShowBorderOnLevel(TilesSlotsProvider& slots);
  void ShowSlotsOnLevel(TilesSlotsProvider& slots);
  void ShowBorderOnLevel(const LevelDefinition& level);
  void ShowSlotsOnLevel(const LevelDefinition& level);

  FIELDS_WITH(ShapeRenderer, slotSize, borderSize, borderOffset, dontConnectDiagonalSlots)

 private:
  void Show(void (*add)(MeshBuilder&, TilesSlotsProvider&, const BorderShape&), TilesSlotsProvider& slots);
};

}  // namespace QvMatch3
