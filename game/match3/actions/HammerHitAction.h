// A hammer that the player has aimed: it strikes one slot, or fires a rocket cross from it. Pieces may fall
// while it swings: as soon as it would be in vain it fades, and is the player's again.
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
  const SlotComponent* aimedAt_ = nullptr;  // the lowest that it can hit; none where it is for the floor

  Steps Run() override;
  bool IsOfUse() const;
  void Strike();
};

}  // namespace QvMatch3
