// A disco ball destroys all pieces of one colour. After a swap it shakes them one by one; if it was hit,
// lightning strikes all of them.
#pragma once

#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

struct DiscoParams {
  Slot* originSlot = nullptr;
  Chip* originBomb = nullptr;  // the disco ball
  ItemColor itemColor = ItemColor::Red;

  bool replaceWithBombs = false;  // each piece first becomes a powerup of bombType
  ChipType bombType = ChipType::Bomb;
  Chip* otherBomb = nullptr;

  bool isInstant = false;
  bool isHavingCarpet = false;
  std::vector<LightingBolt*> bolts;  // taken over from the swap's preview
  float affectorDuration = 0;        // how long the preview ran
};

// After a swap with a piece or another powerup. The pieces are shaken one by one, then all are destroyed.
class DiscoBallDestroyAction final : public SteppedAction {
 public:
  using Params = DiscoParams;

  const Params params;

  DiscoBallDestroyAction(Match3Game& game, const Params& params);

 private:
  std::vector<Slot*> affectedSlots_;
  Lock& slotLock_;
  Lock& stopGeneratorsLock_;
  SlotComponentLock slotComponentLock_;  // protects the pieces from anything else that would destroy them
  std::vector<Chip*> protectedChips_;    // wherever they are now

  void Protect(Chip& chip);
  Steps Run() override;
  Steps ShakeSlot(Slot* slot, float delay, float duration);
  Steps Shake(Chip* chip, float duration);
  Chip* Replace(Slot& slot);
};

// After a hit. Lightning strikes all pieces of the colour, then they are destroyed.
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
