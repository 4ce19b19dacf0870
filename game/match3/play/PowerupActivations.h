// Every way to set off a single powerup: by a tap, or by a swap with a neighbour that is none.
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
    Slot* exchangeSlot = nullptr;  // none for a tap

    bool isTap() const { return !exchangeSlot; }
    bool isSwipe() const { return exchangeSlot; }
    ActionScore GetActionScore(Match3Game& game) const;  // an estimate, without running the effect
  };

  std::vector<PowerupActivation> powerups;  // in the order found, until the next Fill

  void Fill(const Match3Game& game);

  // What a powerup of that type could do there, walls or not. The list is used again by the next call.
  const std::vector<PowerupActivation>& CreatePotentialActivations(ChipType chipType, Slot& slot);

 private:
  std::vector<PowerupActivation> potential_;
};

}  // namespace QvMatch3
