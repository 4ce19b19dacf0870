#include "game/match3/pieces/TeleporterAnimation.h"

#include "game/match3/board/Match3Board.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

void TeleporterAnimation::StartMove(const Slot& from, const Slot& to, float initialSpeed) {
  const Match3Board& board = *from.board;
  auto centre = [&](IntVector2 cell) { return board.LocalPositionOfCenter(cell); };
  IntVector2 in = from.gravity.forceDirections().front();
  IntVector2 out = to.gravity.forceDirections().front();
  moves = {{{.startPosition = centre(from.position),
             .endPosition = centre(from.position + in),
             .pipe = from.entrancePipe,
             .isEntrance = true},
            {.startPosition = centre(to.position - out),
             .endPosition = centre(to.position),
             .pipe = to.exitPipe}}};
  activeMoveIndex = 0;
  currentSpeed = initialSpeed;
  lastMoveTime = board.currentTime;
  lastMoveFrame = board.currentFrameIndex;
}

UpdateResult TeleporterAnimation::OnUpdate(SlotComponent& piece, const UpdateParams& params) {
  if (!isActive()) return {};
  const Match3Board& board = *piece.slot->board;
  lastMoveTime = board.currentTime;
  lastMoveFrame = board.currentFrameIndex;

  const PipeSettings& settings = board.tuning.pipeSettings;
  LinearMove& move = moves[static_cast<size_t>(activeMoveIndex)];
  if (!move.isStarted) StartLeg(move, piece);

  if (params.udpateIteration == 0) currentSpeed += params.deltaTime * settings.gravity;
  currentSpeed = std::min(std::max(currentSpeed, settings.minVelocity), settings.maxVelocity);
  float left = TravelTowards(currentPosition, move.endPosition, currentSpeed, params.deltaTime);
  bool isAlongX = move.startPosition.x != move.endPosition.x;
  if (IsSamePosition(currentPosition, move.endPosition)) EndLeg(move, piece);

  Vector3 scale(settings.scale, settings.orthoScale, 1);
  if (isAlongX) std::swap(scale.x, scale.y);
  piece.shown.localPosition = currentPosition;
  if (isActive()) {
    piece.shown.mouth = move.isEntrance ? Shown::Mouth{move.startPosition, move.endPosition}
                                        : Shown::Mouth{move.endPosition, move.startPosition};
    piece.shown.scalerScale = scale;
  } else {
    piece.shown.mouth.reset();
    piece.shown.scalerScale.reset();
  }
  return {true, left};
}

void TeleporterAnimation::StartLeg(LinearMove& move, SlotComponent& piece) {
  move.isStarted = true;
  currentPosition = move.startPosition;
  if (move.pipe) move.pipe->localScale = Vector3(piece.slot->board->tuning.pipeSettings.pipeScale);
  if (move.isEntrance) {
    Puff(move, piece, PositionType::PipeEnterParticle);
  } else {
    piece.shown.PutAt(currentPosition);  // it jumps to the other pipe
  }
}

void TeleporterAnimation::EndLeg(LinearMove& move, SlotComponent& piece) {
  ++activeMoveIndex;
  if (!move.isEntrance) Puff(move, piece, PositionType::PipeExitParticle);
  if (move.pipe) move.pipe->localScale = Vector3(1);
}

void TeleporterAnimation::Puff(const LinearMove& move, const SlotComponent& piece, PositionType type) {
  if (move.pipe) piece.slot->game->CreateParticles(move.pipe->localPosition, {type, ChipType::Chip});
}

}  // namespace QvMatch3
