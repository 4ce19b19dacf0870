// Hats that release something whenever they are hit, from beside or by a powerup. A figure that rises from
// the hat shows that it is ready.
#pragma once

#include <optional>

#include "game/match3/pieces/Blocker.h"

namespace QvMatch3 {

struct MagicHatSettings;

// Releases a bunny each time, which flies straight to its goal.
class MagicHat : public Blocker {
 public:
  Vector3 bunnyOffset{0}, bunnyScale{1};  // of the figure, as shown

  MagicHat() : Blocker(ClosesSlot | NoMatch | NoDisco | NoPowerupCreated | HitFromBeside | RidesBelt, 10) {}

  bool canBeHammered() const override { return true; }
  bool IsCompatibleWithPickupGoal(const ChipTypeDef& what) const override;
  SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                        SlotDestroyParams&) override;
  SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) override;
  void OnUpdate(float deltaTime) override;
  void OnAddedToSlot(Slot&) override { OnUpdate(0); }  // so that it is shown before the first step

 protected:
  float timeSinceUsed_ = 100;  // long enough to be ready at the start

  const MagicHatSettings& settings() const;  // only after it was put on a board

  void OnSomethingOut();
  void ShowFigure(float time);  // time since it began to rise

 private:
  void CreateBunny(SlotDestroyParams& destroyParams);
};

// Releases a powerup, which lands on a piece elsewhere, or a missile. It is ready again after a while, or
// after another move of the player.
class MagicHatBomb final : public MagicHat {
 public:
  // With an itemCount of 0 it never runs out.
  MagicHatBomb(ChipType chipType, int itemCount);

  ChipType chipType() const { return chipType_; }              // decides what it releases
  std::optional<int> bombsLeft() const { return bombsLeft_; }  // empty if it never runs out
  bool isUp() const;                                           // whether it is ready

  bool canBeHammered() const override { return isUp(); }
  bool IsCompatibleWithPickupGoal(const ChipTypeDef&) const override { return false; }
  SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                        SlotDestroyParams&) override;
  SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) override;
  void OnUpdate(float deltaTime) override;

 private:
  const ChipType chipType_;
  std::optional<int> bombsLeft_;
  int lastBombLaunchedMove_ = -1;  // Match3Board::lastSettledMove at its last shot
  float timeSinceUp_ = 0;

  void FireRocket();
};

}  // namespace QvMatch3
