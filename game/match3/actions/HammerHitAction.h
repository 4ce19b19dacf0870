// A hammer that the player has aimed: it strikes one slot, or fires a rocket cross from it.
#pragma once

#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

class HammerHitAction final : public SteppedAction {
 public:
  struct Params {
    Slot* targetSlot = nullptr;
    bool isPowerHammer = false;
  };

  const Params params;

  HammerHitAction(Match3Game& game, const Params& params);

 private:
  Steps Run() override;
  void Strike();
};

}  // namespace QvMatch3
