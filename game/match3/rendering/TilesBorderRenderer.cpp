#include "game/match3/rendering/TilesBorderRenderer.h"

namespace QvMatch3 {

void TilesBorderRenderer::Show(void (*add)(MeshBuilder&, TilesSlotsProvider&, const BorderShape&),
                               TilesSlotsProvider& slots) {
  shape_.Clear();
  add(shape_, slots, {slotSize, borderSize, borderOffset, dontConnectDiagonalSlots});
  Redraw();
}

void TilesBorderRenderer::ShowBorderOnLevel(TilesSlotsProvider& slots) {
  Show(AddBorder, slots);
}

void TilesBorderRenderer::ShowSlotsOnLevel(TilesSlotsProvider& slots) {
  Show(AddFloor, slots);
}

void TilesBorderRenderer::ShowBorderOnLevel(const LevelDefinition& level) {
  LevelDefinitionTilesSlotsProvider slots(level);
  ShowBorderOnLevel(slots);
}

void TilesBorderRenderer::ShowSlotsOnLevel(const LevelDefinition& level) {
  LevelDefinitionTilesSlotsProvider slots(level);
  ShowSlotsOnLevel(slots);
}

}  // namespace QvMatch3
