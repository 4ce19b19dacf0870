// A coin that flies from a destroyed piece to the coin counter.
#pragma once

#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

class CollectCoinAction final : public SteppedAction {
 public:
  struct Params {
    Slot* chipSlot = nullptr;
    float delay = 0;
  };

  const Params params;

  CollectCoinAction(Match3Game& game, const Params& params);

  void OnUpdate(float deltaTime) override;

 private:
  Lock& globalLock_;  // keeps the slot empty at first
  float lockedTime_ = 0;

  Steps Run() override;
};

}  // namespace QvMatch3
