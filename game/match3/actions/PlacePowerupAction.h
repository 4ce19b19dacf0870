// Replaces a piece with a powerup: a booster, a gift, a powerup from a hat, or one for a move
// left after a win.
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
    Slot* slotWhereToPlacePowerup = nullptr;  // if null, the action chooses one
    bool internalAnimation = false;           // creates the powerup itself, without a CreatePowerupAction
    std::function<void()> onComplete = {};
  };

  // Chooses a slot for a powerup of that type; null if nothing may be replaced. Draws from the board's
  // random source.
  static Slot* GetSlotThatCanBeReplacedWithPowerup(Match3Game& game, ChipType powerup);

  const Params params;

  PlacePowerupAction(Match3Game& game, const Params& params);

 private:
  Slot* slot_;  // null if no slot can take the powerup
  Lock& slotLock_;

  Steps Run() override;
  Steps Appear();
};

}  // namespace QvMatch3
