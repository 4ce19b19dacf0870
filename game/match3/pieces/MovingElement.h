// Takes the place of a piece, so that an empty basket falls as a full one does. It is removed as soon as
// nothing on its slot needs it.
#pragma once

#include "game/match3/board/SlotComponent.h"
#include "game/match3/pieces/PieceMotion.h"

namespace QvMatch3 {

class MovingElement final : public SlotComponent {
 public:
  PieceMotion motion;

  int sortingOrder() const override { return 10; }
  int64_t lastMoveFrameIndex() const override { return motion.lastMoveFrameIndex(); }
  float lastMoveTime() const override { return motion.lastMoveTime(); }
  bool isSlotSwapSuspended() const override { return motion.isActive(); }
  bool isSlotMatchingSuspended() const override { return motion.isActive(); }
  bool isSlotGravitySuspended() const override { return motion.isActive(); }
  bool isMoving() const override { return motion.isActive(); }
  bool isMoveByConveyorSuspended() const override { return motion.isActive(); }
  bool isMovingWithConveyor() const override { return true; }
  bool isMovedByGravity() const override { return true; }
  bool isPreventingOtherChipsToFallIntoSlot() const override { return true; }

  void OnUpdate(float deltaTime) override;
  void OnMovedBySlotGravity(Slot& fromSlot, Slot& toSlot,
                            const MoveContentsToSlotParams& moveParams) override {
    motion.OnMovedBySlotGravity(*this, fromSlot, toSlot, moveParams);
  }
  void OnCreatedBySlot(Slot& toSlot) override { motion.OnCreatedBySlot(*this, toSlot); }
};

}  // namespace QvMatch3
