#include "game/match3/rendering/BorderTilemapRenderer.h"

#include <algorithm>

namespace QvMatch3 {

void BorderTilemapRenderer::ShowBorder(TilesSlotsProvider& slots) {
  shape_.Clear();
  Redraw();
  if (!tilemap) return;
  picture = tilemap->texture;
  material = tilemap->material;
  for (const TilesSlotsProvider::Slot& slot : slots.GetAllSlots()) {
    if (!slot.isOccupied) continue;
    for (int quarter = 0; quarter < 4; ++quarter) {
      AddQuarter(slots, slot.position, static_cast<TilePosition>(quarter));
    }
  }
}

void BorderTilemapRenderer::AddQuarter(const TilesSlotsProvider& slots, IntVector2 cell,
                                       TilePosition quarter) {
  auto holds = [&](const BorderTilemap::Condition& condition) {
    bool isThere = slots.GetSlot(cell + condition.offset).isOccupied;
    return isThere == (condition.conditionEnum == BorderTilemap::ConditionEnum::Full);
  };
  for (const BorderTilemap::TilePiece& piece : tilemap->tiles) {
    for (const BorderTilemap::PositionDefinition& definition : piece.positions) {
      if (definition.position != quarter || !std::ranges::all_of(definition.conditions, holds)) continue;
      Vector2 corner = slots.StartPosition(slotSize) + Vector2(cell.x, cell.y) * slotSize;
      return AddPiece(piece, definition, corner, quarter);
    }
  }
}

void BorderTilemapRenderer::AddPiece(const BorderTilemap::TilePiece& piece,
                                     const BorderTilemap::PositionDefinition& definition, Vector2 corner,
                                     TilePosition quarter) {
  for (const BorderTilemap::DrawableRect& part : definition.drawableRects) {
    Vector4 place = part.localImageRect * slotSize, uv = part.uvRect;
    Vector2 middle = corner + slotSize / 2;
    shape_.AddRect({middle.x + place.x, middle.y + place.y, place.z, place.w}, {uv.x, uv.y, uv.z, uv.w});
  }
  if (!definition.drawableRects.empty()) return;

  constexpr float rim = 0.01f;  // of a piece: cut off, so that its neighbours in the picture stay out
  const int index = static_cast<int>(quarter);
  const float half = slotSize / 2;
  Vector2 uv = (Vector2(piece.rowColumnInTileMap.x, piece.rowColumnInTileMap.y) + rim) * tilemap->uvSize;
  Vector2 uvSize = tilemap->uvSize * (1 - 2 * rim);
  Vector2 place = corner + Vector2(index % 2, index / 2) * half;
  shape_.AddRect({place.x, place.y, half, half}, {uv.x, uv.y, uvSize.x, uvSize.y});
}

}  // namespace QvMatch3
