// A hammer that the player has aimed. It hits one slot, or fires a cross of rockets from there. Pieces may
// fall while it swings. If the hit would have no effect any more, the hammer fades, and the player keeps it.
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
  const SlotComponent* aimedAt_ = nullptr;  // lowest component that it can hit; null if there is none

  Steps Run() override;
  bool IsOfUse() const;
  void Strike();
};

}  // namespace QvMatch3
