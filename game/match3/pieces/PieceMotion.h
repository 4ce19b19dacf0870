// The motion of whatever gravity moves from slot to slot. The model moves it at once; this lets it arrive: it
// falls, or passes through a portal, and keeps its speed from one move to the next.
#pragma once

#include "game/match3/pieces/ChipPhysics.h"
#include "game/match3/pieces/TeleporterAnimation.h"

namespace QvMatch3 {

class Slot;
class SlotComponent;
struct MoveContentsToSlotParams;

class PieceMotion {
 public:
  ChipPhysics physics;
  TeleporterAnimation teleportAnimation;

  bool isActive() const { return physics.isActive || teleportAnimation.isActive(); }
  int64_t lastMoveFrameIndex() const {
    return std::max(physics.lastMoveFrameIndex, teleportAnimation.lastMoveFrame);
  }
  float lastMoveTime() const { return std::max(physics.lastMoveTime, teleportAnimation.lastMoveTime); }

  // The piece is in toSlot already. It falls in from one cell against gravity, or comes from another slot.
  void OnCreatedBySlot(SlotComponent& piece, Slot& toSlot);
  void OnMovedBySlotGravity(SlotComponent& piece, Slot& fromSlot, Slot& toSlot,
                            const MoveContentsToSlotParams& moveParams);

  // Advances through as many slots as the time allows. False when a lock has frozen the piece where it is.
  bool Update(SlotComponent& piece, float deltaTime);

 private:
  void CloseUp(const Slot& slot);
  float PassPortals(SlotComponent& piece, float deltaTime);
};

}  // namespace QvMatch3
