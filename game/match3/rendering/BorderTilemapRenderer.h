// Covers a set of cells by the rules of a BorderTilemap.
#pragma once

#include "game/match3/levels/TilesSlotsProvider.h"
#include "game/match3/rendering/BorderTilemap.h"
#include "game/match3/rendering/ShapeRenderer.h"

namespace QvMatch3 {

class BorderTilemapRenderer : public ShapeRenderer {
 public:
  float slotSize = 1;
  Ref<BorderTilemap> tilemap;

  void ShowBorder(TilesSlotsProvider& slots);

  FIELDS_WITH(ShapeRenderer, slotSize, tilemap)

 private:
  void AddQuarter(const TilesSlotsProvider& slots, IntVector2 cell, TilePosition quarter);
  void AddPiece(const BorderTilemap::TilePiece& piece, const BorderTilemap::PositionDefinition& definition,
                Vector2 corner, TilePosition quarter);
};

}  // namespace QvMatch3
