// All pairs of neighbours whose swap combines two powerups, or a disco ball and a piece, into one effect.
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
    Slot* powerupSlot = nullptr;   // the powerup that is moved
    Slot* exchangeSlot = nullptr;  // the effect starts here

    CombineType combineType() const;                     // by what lies there now
    ActionScore GetActionScore(Match3Game& game) const;  // an estimate, without running the effect

   private:
    struct Effect {
      std::vector<Slot*> slots;  // slots that it hits, some more than once
      int missiles = 0;          // missiles that each fly on to a goal
    };
    Effect EffectOf(CombineType type, Match3Game& game) const;
  };

  std::vector<PowerupCombine> combines;  // in the order found, until the next Fill

  void Fill(const Match3Game& game);

  // Each call refills the same list.
  const std::vector<const PowerupCombine*>& FilterCombines(CombineType type);

 private:
  std::vector<const PowerupCombine*> filteredCombines_;
};

}  // namespace QvMatch3
