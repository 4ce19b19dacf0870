// Animations of things that have been destroyed: they grow or shrink, fade or fly off, and are then removed
// from the game. Meanwhile, a lock may keep other pieces from falling through the slot.
#pragma once

#include "game/match3/actions/SteppedAction.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/tuning/DestroySettings.h"

namespace QvMatch3 {

// The common part of these actions. They differ in their settings and in additional effects.
class VanishAction : public SteppedAction {
 protected:
  VanishAction(Match3Game& game, SlotComponent& piece, Slot* slot, const VanishSettings& settings);

  SlotComponent& piece() const { return piece_; }
  Slot* slot() const { return slot_; }
  void Light(float intensity);

  virtual void Begin() {}         // called with the first update
  virtual void Show(float time);  // from 0 at the start to 1 at the end, not eased yet

 private:
  SlotComponent& piece_;
  Slot* slot_;
  const VanishSettings& settings_;
  Lock* gravityLock_ = nullptr;

  Steps Run() final;
};

// A plain piece.
class DestroyChipAction final : public VanishAction {
 public:
  struct Params {
    Chip* chip = nullptr;
    Slot* slot = nullptr;
    const SlotDestroyParams* destroyParams = nullptr;  // may be null

    bool isFromRocket() const {
      return destroyParams && destroyParams->isHitByBomb && IsRocket(destroyParams->bombType);
    }
  };

  const Params params;

  DestroyChipAction(Match3Game& game, const Params& params);

 private:
  void Begin() override;
};

// The last layer of a box, or a net.
class DestroyBoxAction final : public VanishAction {
 public:
  struct Params {
    SlotComponent* chip = nullptr;
    Slot* slot = nullptr;
  };

  const Params params;

  DestroyBoxAction(Match3Game& game, const Params& params);

 private:
  void Begin() override;
};

// A piece that a blast throws away from its centre.
class DestroyChipActionExplosion final : public VanishAction {
 public:
  struct Params {
    Chip* chip = nullptr;
    Slot* slot = nullptr;
    IntVector2 bombOriginPostion;
    const SlotDestroyParams* destroyParams = nullptr;
  };

  const Params params;

  DestroyChipActionExplosion(Match3Game& game, const Params& params);

 private:
  Vector3 startPosition_, endPosition_;

  void Show(float time) override;
};

// A powerup that has gone off.
class DestroyChipActionGrow final : public VanishAction {
 public:
  struct Params {
    Chip* chip = nullptr;
    Slot* slot = nullptr;
  };

  const Params params;

  DestroyChipActionGrow(Match3Game& game, const Params& params);
};

// A pickup that serves no goal.
class DestroyFromGravityAction final : public VanishAction {
 public:
  struct Params {
    Chip* chip = nullptr;
    Slot* slot = nullptr;
  };

  const Params params;

  DestroyFromGravityAction(Match3Game& game, const Params& params);
};

}  // namespace QvMatch3
