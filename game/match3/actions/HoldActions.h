// Destroys that wait: a powerup that was hit, or a match that is shown for a moment first.
#pragma once

#include "game/match3/actions/SteppedAction.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/play/SwapRequest.h"

namespace QvMatch3 {

// Holds a powerup that was hit, then fires it.
class DestroyAfterAction final : public SteppedAction {
 public:
  struct Params {
    SlotDestroyParams* destroyParams = nullptr;
    Slot* slot = nullptr;
    Chip* chip = nullptr;
    float delay = 0;  // 0 for one of its own choice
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
  Slot* slotWherePowerupIsCreated = nullptr;  // none when there is no powerup
  ChipType powerupToCreate = ChipType::Unknown;
  BoltCollection boltCollection;
  int matchComboIndex = 0;  // which cascade of the move it is
};

// With the match's preview.
class DestroyMatchingIslandAction final : public SteppedAction {
 public:
  using Params = DestroyMatchingIslandArguments;

  const Params params;

  DestroyMatchingIslandAction(Match3Game& game, const Params& params);

 private:
  Lock& globalLock_;

  Steps Run() override;
};

// With a blink.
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
