// All bolts of a board, each shown by a copy of the template for its kind.
#pragma once

#include <unordered_map>

#include "game/match3/rendering/BoardOverlays.h"
#include "game/match3/rendering/LightingBoltVisual.h"

namespace QvMatch3 {

class LightingBolts final : public BoardOverlay {
 public:
  Ref<LightingBoltVisual> plain, chip, powerup;

  void Render(const Match3Board& board) override;

  FIELDS_WITH(BoardOverlay, plain, chip, powerup)

 private:
  struct Seen {
    Ref<LightingBoltVisual> visual;
    bool isStill = false;  // the board still has this bolt
  };
  std::unordered_map<int64_t, Seen> seen_;  // by the bolts' numbers

  void Show(const LightingBolt& bolt);
};

}  // namespace QvMatch3
