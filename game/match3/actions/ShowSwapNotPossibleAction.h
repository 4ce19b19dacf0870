// A swap that the board refuses: the piece starts to move and comes back.
#pragma once

#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

class ShowSwapNotPossibleAction final : public SteppedAction {
 public:
  struct Params {
    Slot* slot1 = nullptr;
    IntVector2 positionToMoveSlot1;
    bool wobble = false;  // the blocker on the target slot wobbles
  };

  const Params params;

  ShowSwapNotPossibleAction(Match3Game& game, const Params& params);

 private:
  Steps Run() override;
};

}  // namespace QvMatch3
