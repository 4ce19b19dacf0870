// The creation of a powerup. The pieces of the match fly into its slot and then on to their goals, while the
// powerup appears.
#pragma once

#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

class CreatePowerupAction final : public SteppedAction {
 public:
  struct Params {
    struct ChipToMove {
      Chip* chip = nullptr;
      LightingBolt* bolt = nullptr;  // drawn to the piece by a preview
    };
    std::vector<ChipToMove> chipsToMove;
    IntVector2 positionWherePowerupWillBeCreated;
    ChipType powerupToCreate = ChipType::Bomb;
    int addCoins = 0;  // coins that the powerup carries
  };

  const Params params;

  CreatePowerupAction(Match3Game& game, const Params& params);

 private:
  Lock& slotLock_;           // on the slots that the pieces left
  Lock& powerupCreateLock_;  // on the powerup's slot

  Steps Run() override;
  Steps HoldSlots();
  Steps FlyIn(int index);
  Steps Appear();
};

}  // namespace QvMatch3
