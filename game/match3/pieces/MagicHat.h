// Hats that bring something out whenever they are hit, from beside or by a powerup. A figure that rises from
// the hat shows that it is ready.
#pragma once

#include <optional>

#include "game/match3/pieces/Blocker.h"

namespace QvMatch3 {

struct MagicHatSettings;

// Brings out a bunny each time, which flies straight to its goal.
class MagicHat : public Blocker {
 public:
  Vector3 bunnyOffset{0}, bunnyScale{1};  // of the figure, as it is seen

  MagicHat() : Blocker(ClosesSlot | NoMatch | NoDisco | NoPowerupCreated | HitFromBeside | RidesBelt, 10) {}

  bool canBeHammered() const override { return true; }
  bool IsCompatibleWithPickupGoal(const ChipTypeDef& what) const override;
  SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                        SlotDestroyParams&) override;
  SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) override;
  void OnUpdate(float deltaTime) override;
  void OnAddedToSlot(Slot&) override { OnUpdate(0); }  // to be seen before the first step

 protected:
  float timeSinceUsed_ = 100;  // long enough to be ready at the start

  const MagicHatSettings& settings() const;  // once it is on a board

  void OnSomethingOut();
  void ShowFigure(float time);  // since it began to rise

 private:
  void CreateBunny(SlotDestroyParams& destroyParams);
};

// Brings out a powerup, which lands on a piece elsewhere, or a missile. Then it needs a while, or another
// move of the player, to be ready again.
class MagicHatBomb final : public MagicHat {
 public:
  // Without items it never runs out.
  MagicHatBomb(ChipType chipType, int itemCount);

  ChipType chipType() const { return chipType_; }              // tells what comes out
  std::optional<int> bombsLeft() const { return bombsLeft_; }  // none: it never runs out
  bool isUp() const;                                           // ready

  bool canBeHammered() const override { return isUp(); }
  bool IsCompatibleWithPickupGoal(const ChipTypeDef&) const override { return false; }
  SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                        SlotDestroyParams&) override;
  SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) override;
  void OnUpdate(float deltaTime) override;

 private:
  const ChipType chipType_;
  std::optional<int> bombsLeft_;
  int lastBombLaunchedMove_ = -1;  // the last one that had settled then
  float timeSinceUp_ = 0;

  void FireRocket();
};

}  // namespace QvMatch3
