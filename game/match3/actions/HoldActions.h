// Actions that delay a destroy: of a powerup that was hit, or of a match that is shown for a moment first.
#pragma once

#include "game/match3/actions/SteppedAction.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/play/SwapRequest.h"

namespace QvMatch3 {

// Fires a powerup that was hit, after a delay.
class DestroyAfterAction final : public SteppedAction {
 public:
  struct Params {
    SlotDestroyParams* destroyParams = nullptr;
    Slot* slot = nullptr;
    Chip* chip = nullptr;
    float delay = 0;  // 0 lets the action choose one
  };

  const Params params;

  DestroyAfterAction(Match3Game& game, const Params& params);

 private:
  Lock& globalLock_;

  Steps Run() override;
};

// A match that is about to be destroyed, and the powerup that it becomes.
struct DestroyMatchingIslandArguments {
  std::vector<Slot*> allSlots;
  SlotDestroyParams* slotDestroyParams = nullptr;
  Slot* slotWherePowerupIsCreated = nullptr;  // null if no powerup is created
  ChipType powerupToCreate = ChipType::Unknown;
  BoltCollection boltCollection;
  int matchComboIndex = 0;  // how many rounds of matches came before it
};

// Shows the match's preview first.
class DestroyMatchingIslandAction final : public SteppedAction {
 public:
  using Params = DestroyMatchingIslandArguments;

  const Params params;

  DestroyMatchingIslandAction(Match3Game& game, const Params& params);

 private:
  Lock& globalLock_;

  Steps Run() override;
};

// Shows a blink first.
class DestroyMatchingIslandBlinkAction final : public SteppedAction {
 public:
  using Params = DestroyMatchingIslandArguments;

  const Params params;

  DestroyMatchingIslandBlinkAction(Match3Game& game, const Params& params);

 private:
  Lock& globalLock_;

  Steps Run() override;
};

}  // namespace QvMatch3
