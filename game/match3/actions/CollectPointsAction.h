// Points that rise where something was destroyed. They are added to the score on the way.
#pragma once

#include "game/match3/actions/HoldActions.h"
#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

class CollectPointsAction final : public SteppedAction {
 public:
  struct Params {
    int count = 0;
    int matchesCount = 0;  // 0 to 5: which match of the move it was; affects the size
    Vector3 localPosition{0};
    bool isBlocker = false;
    ItemColor itemColor = ItemColor::Unknown;

    void SetCount(int desiredCount, int numMatches);  // later matches of a move are worth more
  };

  // Each of these decides itself whether the destroy is worth any points.
  static void OnIslandDestroy(Match3Game& game, const DestroyMatchingIslandArguments& arguments);
  static void OnChipDestroy(Chip& chip, SlotDestroyParams& destroyParams);
  static void OnBlockerDestroy(Slot& slot, SlotDestroyParams& destroyParams);
  static void OnSlotDestroy(Slot& slot, SlotDestroyParams& destroyParams);

  const Params params;

  CollectPointsAction(Match3Game& game, const Params& params);

 private:
  Steps Run() override;
};

}  // namespace QvMatch3
