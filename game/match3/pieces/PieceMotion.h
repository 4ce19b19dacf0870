// Animates anything that gravity moves from slot to slot. The rules put a piece into its new slot at once;
// this class then moves it there on the screen, by a fall or through a portal. The speed carries over from
// one move to the next.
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

  // Start the motion of a piece that is in toSlot already. A new piece comes from the next cell against the
  // slot's gravity: from above, if pieces fall down.
  void OnCreatedBySlot(SlotComponent& piece, Slot& toSlot);
  void OnMovedBySlotGravity(SlotComponent& piece, Slot& fromSlot, Slot& toSlot,
                            const MoveContentsToSlotParams& moveParams);

  // Moves the piece through as many slots as the time allows. Returns false if a lock has frozen it in place.
  bool Update(SlotComponent& piece, float deltaTime);

 private:
  void CloseUp(const Slot& slot);
  float PassPortals(SlotComponent& piece, float deltaTime);
};

}  // namespace QvMatch3
