#include "game/match3/rendering/BorderTilemap.h"

namespace QvMatch3 {

// The picture has a column for each of the five rules, and a row for each quarter.
std::vector<BorderTilemap::TilePiece> BorderTilemap::WholeSet() {
  constexpr auto Full = ConditionEnum::Full, Empty = ConditionEnum::Empty;
  std::vector<TilePiece> pieces;
  for (int quarter = 0; quarter < 4; ++quarter) {
    IntVector2 side = quarter % 2 ? IntVector2::right : IntVector2::left;
    IntVector2 end = quarter / 2 ? IntVector2::up : IntVector2::down;
    const std::vector<Condition> rules[] = {
        {{side, Full}, {end, Full}, {side + end, Full}},
        {{side, Full}, {end, Full}, {side + end, Empty}},
        {{side, Empty}, {end, Full}},
        {{side, Full}, {end, Empty}},
        {{side, Empty}, {end, Empty}},
    };
    int column = 0;
    for (const std::vector<Condition>& rule : rules) {
      pieces.push_back({{column++, quarter}, {{static_cast<TilePosition>(quarter), rule, {}}}});
    }
  }
  return pieces;
}

}  // namespace QvMatch3
