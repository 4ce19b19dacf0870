// Blasts that grow ring by ring: that of a bomb, and the small cross where a missile takes off.
#pragma once

#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

class ExplosionAction final : public SteppedAction {
 public:
  struct Params {
    Chip* bombChip = nullptr;
    IntVector2 position;
    int reach = 0;  // in cells from the centre
    bool isHavingCarpet = false;
    bool isUsingBombAreaOfEffect = false;  // otherwise full squares
    ChipType seenAs = ChipType::Bomb;      // the powerup whose blast is shown
  };

  const Params params;

  ExplosionAction(Match3Game& game, const Params& params);

 private:
  std::vector<std::vector<Slot*>> rings_;  // from the centre outward
  bool hasCarpet_;

  Steps Run() override;
};

class CrossExplosionAction final : public SteppedAction {
 public:
  struct Params {
    IntVector2 startPosition;
    int radius = 1;
    Chip* bombChip = nullptr;
    bool isHavingCarpet = false;
    bool explode = false;  // throws pieces away from the centre
  };

  const Params params;

  CrossExplosionAction(Match3Game& game, const Params& params);

 private:
  std::vector<std::vector<Slot*>> rings_;

  Steps Run() override;
};

}  // namespace QvMatch3
