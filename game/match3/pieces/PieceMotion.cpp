#include "game/match3/pieces/PieceMotion.h"

#include "game/match3/board/Match3Board.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

void PieceMotion::OnCreatedBySlot(SlotComponent& piece, Slot& toSlot) {
  const Match3Board& board = *toSlot.board;
  IntVector2 start = toSlot.position;
  for (IntVector2 force : toSlot.gravity.forceDirections()) start = start - force;
  physics.StartMove(board.LocalPositionOfCenter(start), toSlot.localPositionOfCenter(),
                    board.currentFrameIndex, board.currentTime);
  CloseUp(toSlot);
  piece.shown.localPosition = physics.currentPosition;  // even if it sets off only in the next step
  if (physics.isActive) piece.shown.mouth = {physics.movingTo, physics.movingFrom};
  toSlot.OnSlotComponentMadeATransformChange(piece);
}

// A generator finds its slot empty only one step after the last piece left it. The new piece makes up for
// that step. Otherwise there would be a gap between the pieces of a column.
void PieceMotion::CloseUp(const Slot& slot) {
  if (!physics.isActive) return;  // it was created where it stays, and nothing would move it back there
  const Slot* next = slot.NextSlotToPushToWithoutSandflow();
  if (!next || !next->chip()) return;
  const ChipPhysics& ahead = next->chip()->motion.physics;
  const Vector3 centre = slot.localPositionOfCenter();
  if (!ahead.isActive || !IsSamePosition(ahead.movingFrom, centre)) return;

  const Match3Board& board = *slot.board;
  const float step =
      board.currentDeltaTime * std::min(board.tuning.gravitySettings->maxVelocity, ahead.speed());
  const float gone = glm::distance(ahead.currentPosition, centre);
  if (gone <= step || gone > 2 * step) return;  // the last piece didn't leave one step ago
  physics.currentPosition += (ahead.currentPosition - centre) * (1 - step / gone);  // minus its own step
  physics.velocity = ahead.velocity;
}

void PieceMotion::OnMovedBySlotGravity(SlotComponent& piece, Slot& fromSlot, Slot& toSlot,
                                       const MoveContentsToSlotParams& moveParams) {
  const Match3Board& board = *toSlot.board;
  int64_t frame = board.currentFrameIndex;
  float speed = 0;
  bool isFromRest = true;
  if (frame - teleportAnimation.lastMoveFrame < 2) {
    speed = std::min(teleportAnimation.currentSpeed, board.tuning.pipeSettings.maxContinueVelocity);
    isFromRest = false;
  }
  if (frame - physics.lastMoveFrameIndex <= 1) {
    speed = physics.speed();
    isFromRest = false;
  }

  if (moveParams.isFromPortal) {
    teleportAnimation.StartMove(fromSlot, toSlot, speed);
  } else {
    physics.SetSpeed(speed);
    physics.StartMove(fromSlot.localPositionOfCenter(), toSlot.localPositionOfCenter(), frame,
                      board.currentTime);
  }
  if (isFromRest) toSlot.OnSlotComponentMadeAStartMove({&fromSlot, &toSlot, &piece});
  toSlot.OnSlotComponentMadeATransformChange(piece);
}

bool PieceMotion::Update(SlotComponent& piece, float deltaTime) {
  for (int iteration = 0;; ++iteration) {
    if (teleportAnimation.isActive()) {
      deltaTime = PassPortals(piece, deltaTime);
      if (deltaTime <= 0) return true;
      iteration = 0;
    }
    if (piece.slot->isChipGravitySuspended()) return false;
    UpdateResult result = physics.OnUpdate(piece, {iteration, deltaTime});
    if (result.wasTraveling && !physics.isActive) {
      piece.shown.mouth.reset();
      piece.slot->ApplySlotGravity();
    }
    deltaTime = result.leftOverDeltaTime;
    if (deltaTime <= 0) return true;
  }
}

// Every leg may use the whole time, and one portal may lead into another. In long steps, two portals that
// lead into each other would keep the piece for ever, so the number of legs is limited.
float PieceMotion::PassPortals(SlotComponent& piece, float deltaTime) {
  int most = 2 * static_cast<int>(piece.slot->board->slots.size());
  for (int iteration = 0; iteration < most; ++iteration) {
    UpdateResult result = teleportAnimation.OnUpdate(piece, {iteration, deltaTime});
    if (!teleportAnimation.isActive()) piece.slot->ApplySlotGravity();
    if (result.leftOverDeltaTime <= 0 || !teleportAnimation.isActive()) return result.leftOverDeltaTime;
  }
  return 0;
}

}  // namespace QvMatch3
