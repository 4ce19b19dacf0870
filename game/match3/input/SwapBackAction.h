// Moves two pieces back whose swap was previewed but can't be made, since something else has locked their
// slots meanwhile. If a swap matches nothing, SwapToMatchAction moves the pieces back.
#pragma once

#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

class SwapBackAction final : public SteppedAction {
 public:
  struct Params {
    Slot* slot1 = nullptr;
    Slot* slot2 = nullptr;
  };

  const Params params;

  SwapBackAction(Match3Game& game, const Params& params);

 private:
  Steps Run() override;
};

}  // namespace QvMatch3
