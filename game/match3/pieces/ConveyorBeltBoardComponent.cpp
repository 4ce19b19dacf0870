#include "game/match3/pieces/ConveyorBeltBoardComponent.h"

#include <algorithm>

#include "game/match3/board/Match3Board.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {
namespace {

// How much of a duration has passed, from 0 to 1.
float Progress(float time, float duration) {
  return duration > 0 ? Clamp01(time / duration) : 1;
}

}  // namespace

const ConveyorBeltSettings& ConveyorBeltBoardComponent::settings() const {
  return board_->tuning.conveyorBeltSettings;
}

void ConveyorBeltBoardComponent::Init(Match3Game& game, const LevelDefinition::ConveyorBelt& belt,
                                      int colorIndex) {
  game_ = &game;
  board_ = &game.board;
  color = settings().colorWhenMoved;
  globalLock_.isAvailableForDiscoBombSuspended = true;
  globalLock_.isSlotMatchingSuspended = true;
  globalLock_.isChipGeneratorSuspended = true;
  globalLock_.isDestroySuspended = true;
  globalLock_.isSlotGravitySuspended = true;

  for (auto& run : belt.segmentList) {
    for (auto* cell : run.slotList) {
      moveList_.push_back({.fromSlot = board_->GetSlot(cell->position)});
      ground.push_back({cell->position, run.direction()});
    }
  }
  for (size_t i = 0; i < moveList_.size(); ++i) {
    moveList_[i].toSlot = moveList_[(i + 1) % moveList_.size()].fromSlot;
  }
  if (!belt.isLoop) PlanWayOutside(belt, colorIndex);
}

void ConveyorBeltBoardComponent::PlanWayOutside(const LevelDefinition::ConveyorBelt& belt, int colorIndex) {
  Movement& last = moveList_.back();
  Vector3 leave = board_->LocalPositionOfCenter(belt.lastPosition());
  Vector3 enter = board_->LocalPositionOfCenter(belt.firstPosition());
  if (settings().shouldJump) {
    last.linearMoves = {{.startPosition = leave, .endPosition = enter, .isJump = true}};
    last.durationScale = 3;
    return;
  }
  Vector3 outside = board_->LocalPositionOfCenter(belt.lastSegment().exitPosition());
  Vector3 before = board_->LocalPositionOfCenter(belt.firstPosition() - belt.firstSegment().direction());
  // The pipes stand on the last and the first cell. A pipe is not shown if another cell lies behind it.
  auto put = [&](Shown& pipe, IntVector2 cell, IntVector2 direction, bool isExit) {
    pipe.look = {
        .pieceType = PieceType::Pipe, .direction = direction, .isExit = isExit, .colorIndex = colorIndex};
    pipe.localPosition = board_->LocalPositionOfCenter(cell);
    if (!board_->GetSlot(isExit ? cell - direction : cell + direction)) board_->shown.Add(pipe);
  };
  put(entrancePipe, belt.lastPosition(), belt.lastSegment().direction(), false);
  put(exitPipe, belt.firstPosition(), belt.firstSegment().direction(), true);
  last.linearMoves = {{.startPosition = leave, .endPosition = outside, .resetVisuallyWhenStart = true},
                      {.startPosition = outside, .endPosition = outside, .pipe = &entrancePipe},
                      {.startPosition = before,
                       .endPosition = enter,
                       .pipe = &exitPipe,
                       .particles = PositionType::PipeExitParticle,
                       .resetVisuallyWhenStart = true}};
  last.durationScale = 2;
}

// Whether to shift.

bool ConveyorBeltBoardComponent::needsToActivateConveyor() const {
  return movesCountWhenTookAction_ < board_->userMovesCount;
}

bool ConveyorBeltBoardComponent::IsMoveConveyorSuspended() const {
  if (game_->isInputActive) return true;
  float stillSince = board_->currentTime - settings().minTimeNotMoveBeforeCanStartConveyor;
  return std::ranges::any_of(moveList_, [&](const Movement& movement) {
    Slot& slot = *movement.fromSlot;
    return board_->findMatches.matches().GetIsland(slot.position) || slot.isMoveByConveyorSuspended() ||
           std::ranges::any_of(slot.components, [&](auto* c) { return c->lastMoveTime() > stillSince; }) ||
           (slot.isEmpty() && slot.isReacheableByGeneratorOrChip());  // something will fall in
  });
}

void ConveyorBeltBoardComponent::Update(float deltaTime) {
  if (isMoving_) return UpdateMove(deltaTime);
  if (!needsToActivateConveyor() || board_->isConveyorSuspended()) return;
  if (game_->goals.isAllGoalsComplete()) return;  // the celebration starts as soon as the board is at rest
  color = LerpUnclamped(color, settings().colorWhenActive, Clamp01(settings().colorChangeSpeed * deltaTime));
  if (board_->actionManager.ActionCount() > 0 || board_->isAnyConveyorMoveSuspended) return;
  movesCountWhenTookAction_ = board_->userMovesCount;
  StartMove();
}

// A shift.

void ConveyorBeltBoardComponent::StartMove() {
  isMoving_ = true;
  movingTime_ = 0;
  colorWhenStartMove_ = color;

  // Everything leaves before anything arrives. Otherwise the last cell's contents would land on
  // the first cell's.
  for (Movement& movement : moveList_) {
    movement.isEnded = false;
    for (LinearMove& move : movement.linearMoves) move.isStarted = move.isEnded = false;
    movement.moveComponents.clear();
    std::ranges::copy_if(movement.fromSlot->components, std::back_inserter(movement.moveComponents),
                         &SlotComponent::isMovingWithConveyor);
    for (SlotComponent* component : movement.moveComponents) component->RemoveFromSlot();
    globalLock_.LockSlot(movement.fromSlot);
  }
  for (Movement& movement : moveList_) {
    for (SlotComponent* component : movement.moveComponents) movement.toSlot->AddComponent(component);
  }
}

void ConveyorBeltBoardComponent::UpdateMove(float deltaTime) {
  const ConveyorBeltSettings& s = settings();
  movingTime_ += deltaTime;
  if (movingTime_ < s.delayBeforeMove) return;
  float time = movingTime_ - s.delayBeforeMove;
  float progress = Progress(time, s.duration);
  float traveled = s.travelCurve.Evaluate(progress);

  bool isAnyOnItsWay = false;
  for (Movement& movement : moveList_) {
    if (movement.isEnded) continue;
    float itsProgress = progress;
    Place place{LerpUnclamped(movement.fromSlot->localPositionOfCenter(),
                              movement.toSlot->localPositionOfCenter(), traveled)};
    if (!movement.linearMoves.empty()) {
      itsProgress = Progress(time, s.pipeDuration * movement.durationScale);
      place = TravelOutside(movement, s.pipeTravelCurve.Evaluate(itsProgress));
    }
    for (SlotComponent* component : movement.moveComponents) {
      component->shown.localPosition = place.position;
      component->shown.localScale = place.scale;
      component->shown.mouth = place.mouth;
    }
    if (itsProgress == 1) {
      End(movement);
    } else {
      isAnyOnItsWay = true;
    }
  }
  tile = traveled;
  color = LerpUnclamped(colorWhenStartMove_, s.colorWhenMoved, progress);
  if (isAnyOnItsWay) return;
  isMoving_ = false;
  board_->ApplySlotGravityForAllSlots();
}

ConveyorBeltBoardComponent::Place ConveyorBeltBoardComponent::TravelOutside(Movement& movement,
                                                                            float progress) {
  const ConveyorBeltSettings& s = settings();
  const PipeSettings& pipes = board_->tuning.pipeSettings;
  std::vector<LinearMove>& moves = movement.linearMoves;

  auto count = static_cast<float>(moves.size());
  float leg = std::floor(std::clamp(progress * count, 0.0f, count - 1));
  float t = Clamp01(progress * count - leg);
  LinearMove& move = moves[static_cast<size_t>(leg)];
  for (LinearMove* before = moves.data(); before != &move; ++before) End(*before, movement);
  if (!move.isStarted) Start(move, movement);

  Vector3 way = move.endPosition - move.startPosition;
  if (move.isJump) {
    float height = s.jumpUpCurve.Evaluate(PingPong(t, 0.5f));
    Vector3 up = way == Vector3(0) ? way : glm::normalize(glm::cross(way, Vector3(0, 0, 1)));
    return {move.startPosition + way * s.jumpDistanceCurve.Evaluate(t) + up * s.orthoDirectionUp * height,
            LerpUnclamped(Vector3(1), s.jumpScale, height)};
  }
  if (move.pipe) {
    move.pipe->localOffsetPosition = pipes.offsetPosition * pipes.offsetCurve.Evaluate(PingPong(t, 0.5f));
  }
  const LinearMove& leaving = moves.front();
  return {move.startPosition + way * t,
          way.x != 0 ? Vector3(pipes.orthoScale, pipes.scale, 1) : Vector3(pipes.scale, pipes.orthoScale, 1),
          &move == &moves.back() ? Shown::Mouth{move.endPosition, move.startPosition}
                                 : Shown::Mouth{leaving.startPosition, leaving.endPosition}};
}

void ConveyorBeltBoardComponent::Start(LinearMove& move, const Movement& movement) {
  move.isStarted = true;
  for (SlotComponent* component : movement.moveComponents) {
    if (move.resetVisuallyWhenStart) component->shown.hasBounce = false;
    if (move.isJump && settings().sortingSettings) component->shown.sorting = settings().sortingSettings;
  }
  if (!move.pipe) return;
  move.pipe->localScale = Vector3(board_->tuning.pipeSettings.pipeScale);
  game_->CreateParticles(move.pipe->localPosition, {move.particles, ChipType::Chip});
}

void ConveyorBeltBoardComponent::End(LinearMove& move, const Movement& movement) {
  if (!move.isStarted || move.isEnded) return;
  move.isEnded = true;
  for (SlotComponent* component : movement.moveComponents) {
    component->shown.hasBounce = true;
    if (move.isJump) component->shown.sorting.reset();
  }
  if (!move.pipe) return;
  move.pipe->localScale = Vector3(1);
  move.pipe->localOffsetPosition = Vector3(0);
}

void ConveyorBeltBoardComponent::End(Movement& movement) {
  movement.isEnded = true;
  for (LinearMove& move : movement.linearMoves) End(move, movement);
  for (SlotComponent* component : movement.moveComponents) {
    component->shown.localScale = Vector3(1);
    component->shown.mouth.reset();
  }
  globalLock_.Unlock(movement.toSlot);
}

}  // namespace QvMatch3
