// A pot that grows with every hit. The third hit makes it bloom: it sends up to three flowers across the
// board. Each lands on a piece, which carries it from then on.
#pragma once

#include <vector>

#include "game/match3/pieces/Blocker.h"

namespace QvMatch3 {

class GrowingElementChip final : public Blocker {
 public:
  const ItemColor itemColor;  // of its flowers; if Unknown or Uncolored, they may differ in colour
  int currentLevel = 0;       // how many flowers are visible

  explicit GrowingElementChip(ItemColor itemColor)
      : Blocker(ClosesSlot | NoMatch | NoDisco | NoPowerupCreated | HitFromBeside | Occupies | RidesBelt |
                Wobbles),
        itemColor(itemColor) {}

  int shownLayer() const override { return currentLevel; }
  bool canBeHammered() const override { return true; }
  bool isGeneratingSpecificColor() const {
    return itemColor != ItemColor::Unknown && itemColor != ItemColor::Uncolored;
  }

  // Where a flower that sets off now should land; null if no slot can take it.
  Slot* RandomDesiredSlot() const;

  bool IsCompatibleWithPickupGoal(const ChipTypeDef& what) const override;
  SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                        SlotDestroyParams&) override;
  SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) override;

 private:
  std::vector<Slot*> ShuffledReceivers(bool withChip) const;
  void UpdateLevel(SlotDestroyParams& destroyParams);
  void CreateFlowers();
};

}  // namespace QvMatch3
