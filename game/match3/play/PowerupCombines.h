// Every pair of neighbours whose swap makes one effect out of two powerups, or of a disco ball and a piece.
#pragma once

#include <vector>

#include "game/match3/kinds/ChipType.h"
#include "game/match3/play/ActionScore.h"
#include "game/match3/play/CombineType.h"

namespace QvMatch3 {

class Match3Game;
class Slot;

class PowerupCombines {
 public:
  using CombineType = QvMatch3::CombineType;

  struct PowerupCombine {
    Slot* powerupSlot = nullptr;   // whose powerup moves
    Slot* exchangeSlot = nullptr;  // the effect starts here

    CombineType combineType() const;                     // by what lies there now
    ActionScore GetActionScore(Match3Game& game) const;  // an estimate, without running the effect

   private:
    struct Effect {
      std::vector<Slot*> slots;  // that it hits, some more than once
      int missiles = 0;          // that fly on to a goal each
    };
    Effect EffectOf(CombineType type, Match3Game& game) const;
  };

  std::vector<PowerupCombine> combines;  // in the order found, until the next Fill

  void Fill(const Match3Game& game);

  // The same list each time.
  const std::vector<const PowerupCombine*>& FilterCombines(CombineType type);

 private:
  std::vector<const PowerupCombine*> filteredCombines_;
};

}  // namespace QvMatch3
