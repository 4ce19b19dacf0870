// All ways to set off a single powerup: by a tap, or by a swap with a neighbour that isn't a powerup.
#pragma once

#include <vector>

#include "game/match3/kinds/ChipType.h"
#include "game/match3/play/ActionScore.h"

namespace QvMatch3 {

class Match3Game;
class Slot;

class PowerupActivations {
 public:
  struct PowerupActivation {
    Slot* powerupSlot = nullptr;
    ChipType powerupType = ChipType::Unknown;
    Slot* exchangeSlot = nullptr;  // null for a tap

    bool isTap() const { return !exchangeSlot; }
    bool isSwipe() const { return exchangeSlot; }
    ActionScore GetActionScore(Match3Game& game) const;  // an estimate, without running the effect
  };

  std::vector<PowerupActivation> powerups;  // in the order found, until the next Fill

  void Fill(const Match3Game& game);

  // How a powerup of that type could be used in that slot, ignoring walls. The next call reuses the list.
  const std::vector<PowerupActivation>& CreatePotentialActivations(ChipType chipType, Slot& slot);

 private:
  std::vector<PowerupActivation> potential_;
};

}  // namespace QvMatch3
