// Missiles. Each chooses the target that helps the goals most, and flies there along two arcs and a line.
#pragma once

#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

class SeekingMissileAction final : public SteppedAction {
 public:
  struct Params {
    Slot* startSlot = nullptr;
    std::optional<ChipType> otherChipType = {};  // the powerup that it carries
    bool isHavingCarpet = false;
    bool doCrossExplosion = false;
  };

  const Params params;

  SeekingMissileAction(Match3Game& game, const Params& params);

 private:
  Lock& targetLock_;
  Lock& sourceLock_;
  const bool hasCarpet_;
  Slot* endSlot_;

  Steps Run() override;
  Steps Fly();
  void Land();
};

// Several missiles, one after the other.
class ComboSeekingMissileAction final : public SteppedAction {
 public:
  struct Params {
    Slot* startSlot = nullptr;
    int rocketsCount = 3;
    bool isHavingCarpet = false;
  };

  const Params params;

  ComboSeekingMissileAction(Match3Game& game, const Params& params);

 private:
  Lock& sourceLock_;

  Steps Run() override;
};

}  // namespace QvMatch3
