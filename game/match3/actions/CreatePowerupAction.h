// The birth of a powerup: the pieces of the match fly into its slot, and on to their goals; meanwhile it
// appears.
#pragma once

#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

class CreatePowerupAction final : public SteppedAction {
 public:
  struct Params {
    struct ChipToMove {
      Chip* chip = nullptr;
      LightingBolt* bolt = nullptr;  // that a preview drew to it
    };
    std::vector<ChipToMove> chipsToMove;
    IntVector2 positionWherePowerupWillBeCreated;
    ChipType powerupToCreate = ChipType::Bomb;
    int addCoins = 0;  // that it carries
  };

  const Params params;

  CreatePowerupAction(Match3Game& game, const Params& params);

 private:
  Lock& slotLock_;           // on what the pieces left
  Lock& powerupCreateLock_;  // on the powerup's own slot

  Steps Run() override;
  Steps HoldSlots();
  Steps FlyIn(int index);
  Steps Appear();
};

}  // namespace QvMatch3
