// Rules for putting together a cover over any set of cells: snow, bubbles, slates. Each cell is drawn in four
// quarters. Each quarter shows the first piece whose conditions on the neighbouring cells are met.
//
// A whole set has 20 pieces, five for each quarter: one for the middle of the cover, one for a corner that
// turns inward, one for each of the quarter's two sides, and one for the cover's own corner. An asset that
// names only its picture uses this set.
#pragma once

#include "engine/draw/Material.h"
#include "game/Engine.h"
#include "game/match3/kinds/IntVector2.h"

namespace QvMatch3 {

enum class TilePosition { BottomLeft, BottomRight, TopLeft, TopRight };

class BorderTilemap : public Asset {
 public:
  enum class ConditionEnum { Full, Empty };

  struct Condition {
    IntVector2 offset;  // from the cell
    ConditionEnum conditionEnum = ConditionEnum::Full;

    bool operator==(const Condition&) const = default;
    FIELDS(offset, conditionEnum)
  };

  struct DrawableRect {
    Vector4 localImageRect{0};  // its lower left corner, in cells from the cell's middle, and its size
    Vector4 uvRect{0};          // the same in the picture

    FIELDS(localImageRect, uvRect)
  };

  struct PositionDefinition {
    TilePosition position = TilePosition::BottomLeft;
    std::vector<Condition> conditions;
    std::vector<DrawableRect> drawableRects;  // empty: the quarter itself

    FIELDS(position, conditions, drawableRects)
  };

  struct TilePiece {
    IntVector2 rowColumnInTileMap;  // the column, then the row, from the lower left
    std::vector<PositionDefinition> positions;

    FIELDS(rowColumnInTileMap, positions)
  };

  std::vector<TilePiece> tiles = WholeSet();  // the first piece that fits is drawn
  Vector2 uvSize{0.2f, 0.25f};                // of a piece in the picture
  Ref<Texture> texture;
  Ref<Material> material;  // null: the usual one

  static std::vector<TilePiece> WholeSet();

  FIELDS(tiles, uvSize, texture, material)
};

}  // namespace QvMatch3
