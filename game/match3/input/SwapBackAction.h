// A swap that was shown, but may not be made, since something has got hold of its slots meanwhile: the two
// pieces go back. Where nothing matches they do so in SwapToMatchAction.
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
