// Puts a powerup in the place of a piece: a booster, a gift, what a hat brings, what a win leaves.
#pragma once

#include <functional>

#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

class PlacePowerupAction final : public SteppedAction {
 public:
  struct Params {
    ChipType powerup = ChipType::Bomb;
    float initialDelay = 0;
    int addCoins = 0;
    Slot* slotWhereToPlacePowerup = nullptr;  // none: it chooses one
    bool internalAnimation = false;  // it makes the powerup itself, not through a CreatePowerupAction
    std::function<void()> onComplete = {};
  };

  // Where a powerup of that type would go; none when nothing may be replaced. It draws from the board's
  // source.
  static Slot* GetSlotThatCanBeReplacedWithPowerup(Match3Game& game, ChipType powerup);

  const Params params;

  PlacePowerupAction(Match3Game& game, const Params& params);

 private:
  Slot* slot_;  // none when there is no place for it
  Lock& slotLock_;

  Steps Run() override;
  Steps Appear();
};

}  // namespace QvMatch3
