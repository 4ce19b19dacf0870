// A disco ball takes every piece of one colour: after a swap it shakes them one by one, else lightning finds
// them all.
#pragma once

#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

struct DiscoParams {
  Slot* originSlot = nullptr;
  Chip* originBomb = nullptr;  // the disco ball
  ItemColor itemColor = ItemColor::Red;

  bool replaceWithBombs = false;  // each piece becomes a powerup of bombType first
  ChipType bombType = ChipType::Bomb;
  Chip* otherBomb = nullptr;

  bool isInstant = false;
  bool isHavingCarpet = false;
  std::vector<LightingBolt*> bolts;  // of the swap's preview, taken over
  float affectorDuration = 0;        // so long the preview ran
};

// After a swap with a piece or with another powerup: it shakes the pieces one by one, then all of them go.
class DiscoBallDestroyAction final : public SteppedAction {
 public:
  using Params = DiscoParams;

  const Params params;

  DiscoBallDestroyAction(Match3Game& game, const Params& params);

 private:
  std::vector<Slot*> affectedSlots_;
  Lock& slotLock_;
  Lock& stopGeneratorsLock_;
  SlotComponentLock slotComponentLock_;  // nothing else destroys the pieces meanwhile
  std::vector<Chip*> protectedChips_;    // wherever they are by now

  void Protect(Chip& chip);
  Steps Run() override;
  Steps ShakeSlot(Slot* slot, float delay, float duration);
  Steps Shake(Chip* chip, float duration);
  Chip* Replace(Slot& slot);
};

// One that was hit: lightning finds all pieces of the colour, then they go.
class DiscoBallDestroyInstantAction final : public SteppedAction {
 public:
  using Params = DiscoParams;

  const Params params;

  DiscoBallDestroyInstantAction(Match3Game& game, const Params& params);

 private:
  std::vector<Slot*> affectedSlots_;
  Lock& slotLock_;
  Lock& stopGeneratorsLock_;

  Steps Run() override;
};

}  // namespace QvMatch3
