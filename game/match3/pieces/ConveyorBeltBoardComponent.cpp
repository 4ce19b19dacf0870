#include "game/match3/pieces/ConveyorBeltBoardComponent.h"

#include <algorithm>

#include "game/match3/board/Match3Board.h"
#include "game/match3/board/Match3GameHost.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {
namespace {

// How much of a duration has passed, from 0 to 1.
float Progress(float time, float duration) {
  return duration > 0 ? Clamp01(time / duration) : 1;
}

}  // namespace

const ConveyorBeltSettings& ConveyorBeltBoardComponent::settings() {
  return Match3Settings::instance()->conveyorBeltSettings;
}

void ConveyorBeltBoardComponent::Init(Match3GameHost& game, const LevelDefinition::ConveyorBelt& belt,
                                      ConveyorBeltBehaviour* visual) {
  game_ = &game;
  board_ = game.board;
  visual_ = visual;
  globalLock_.isAvailableForDiscoBombSuspended = true;
  globalLock_.isSlotMatchingSuspended = true;
  globalLock_.isChipGeneratorSuspended = true;
  globalLock_.isDestroySuspended = true;
  globalLock_.isSlotGravitySuspended = true;

  for (auto& run : belt.segmentList) {
    for (auto* cell : run.slotList) moveList_.push_back({.fromSlot = board_->GetSlot(cell->position)});
  }
  for (size_t i = 0; i < moveList_.size(); ++i) {
    moveList_[i].toSlot = moveList_[(i + 1) % moveList_.size()].fromSlot;
  }
  if (belt.isLoop) return;
  PlanWayOutside(belt);
  if (visual_) visual_->SetColor(settings().colorWhenMoved);
}

void ConveyorBeltBoardComponent::PlanWayOutside(const LevelDefinition::ConveyorBelt& belt) {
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
  PipeBehaviour* entrancePipe = visual_ ? visual_->entrancePipe() : nullptr;
  PipeBehaviour* exitPipe = visual_ ? visual_->exitPipe() : nullptr;
  last.linearMoves = {{.startPosition = leave, .endPosition = outside, .resetVisuallyWhenStart = true},
                      {.startPosition = outside, .endPosition = outside, .pipe = entrancePipe},
                      {.startPosition = before,
                       .endPosition = enter,
                       .pipe = exitPipe,
                       .particles = PositionType::PipeExitParticle,
                       .resetVisuallyWhenStart = true}};
  last.durationScale = 2;
}

// Whether to shift.

bool ConveyorBeltBoardComponent::needsToActivateConveyor() const {
  return movesCountWhenTookAction_ < board_->userMovesCount;
}

bool ConveyorBeltBoardComponent::IsMoveConveyorSuspended() const {
  if (game_->isInputActive()) return true;
  float stillSince = board_->currentTime - settings().minTimeNotMoveBeforeCanStartConveyor;
  return std::ranges::any_of(moveList_, [&](const Movement& movement) {
    Slot& slot = *movement.fromSlot;
    return game_->IsInMatch(slot.position) || slot.isMoveByConveyorSuspended() ||
           std::ranges::any_of(slot.components, [&](auto* c) { return c->lastMoveTime() > stillSince; }) ||
           (slot.isEmpty() && slot.isReacheableByGeneratorOrChip());  // something will fall in
  });
}

void ConveyorBeltBoardComponent::Update(float deltaTime) {
  if (isMoving_) return UpdateMove(deltaTime);
  if (!needsToActivateConveyor() || board_->isConveyorSuspended()) return;
  if (visual_) {
    float t = settings().colorChangeSpeed * deltaTime;
    visual_->SetColor(LerpUnclamped(visual_->GetColor(), settings().colorWhenActive, Clamp01(t)));
  }
  if (board_->actionManager.ActionCount() > 0 || board_->isAnyConveyorMoveSuspended) return;
  movesCountWhenTookAction_ = board_->userMovesCount;
  StartMove();
}

// A shift.

void ConveyorBeltBoardComponent::StartMove() {
  isMoving_ = true;
  movingTime_ = 0;
  if (visual_) colorWhenStartMove_ = visual_->GetColor();

  // Everything leaves before anything arrives, or the last cell's contents would land on the first one's.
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
      TransformBehaviour* shown = component->transformBehaviour();
      if (!shown) continue;
      shown->SetLocalPosition(place.position);
      shown->SetLocalScale(place.scale);
    }
    if (itsProgress == 1) {
      End(movement);
    } else {
      isAnyOnItsWay = true;
    }
  }
  if (visual_) {
    visual_->SetTile(traveled);
    visual_->SetColor(LerpUnclamped(colorWhenStartMove_, s.colorWhenMoved, progress));
  }
  if (isAnyOnItsWay) return;
  isMoving_ = false;
  board_->ApplySlotGravityForAllSlots();
}

ConveyorBeltBoardComponent::Place ConveyorBeltBoardComponent::TravelOutside(Movement& movement,
                                                                            float progress) {
  const ConveyorBeltSettings& s = settings();
  const PipeSettings& pipes = Match3Settings::instance()->pipeSettings;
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
    move.pipe->SetOffsetPosition(pipes.offsetPosition * pipes.offsetCurve.Evaluate(PingPong(t, 0.5f)));
  }
  return {move.startPosition + way * t,
          way.x != 0 ? Vector3(pipes.orthoScale, pipes.scale, 1) : Vector3(pipes.scale, pipes.orthoScale, 1)};
}

void ConveyorBeltBoardComponent::Start(LinearMove& move, const Movement& movement) {
  move.isStarted = true;
  for (SlotComponent* component : movement.moveComponents) {
    auto* cloth = move.resetVisuallyWhenStart ? component->GetComponentBehaviour<ChipBehaviour>() : nullptr;
    if (cloth) cloth->SetHasBounce(false);
    TransformBehaviour* shown = move.isJump ? component->transformBehaviour() : nullptr;
    if (!shown) continue;
    shown->SaveSortingLayerSettings();
    if (settings().sortingSettings) shown->SetSortingLayer(*settings().sortingSettings);
  }
  if (!move.pipe) return;
  move.pipe->SetScale(Match3Settings::instance()->pipeSettings.pipeScale);
  game_->CreateParticlesWorld(move.pipe->exitPosition(), {move.particles, ChipType::Chip});
}

void ConveyorBeltBoardComponent::End(LinearMove& move, const Movement& movement) {
  if (!move.isStarted || move.isEnded) return;
  move.isEnded = true;
  for (SlotComponent* component : movement.moveComponents) {
    if (auto* cloth = component->GetComponentBehaviour<ChipBehaviour>()) cloth->SetHasBounce(true);
    TransformBehaviour* shown = move.isJump ? component->transformBehaviour() : nullptr;
    if (shown) shown->ResetSortingLayerSettings();
  }
  if (!move.pipe) return;
  move.pipe->SetScale(1);
  move.pipe->SetOffsetPosition(Vector3(0));
}

void ConveyorBeltBoardComponent::End(Movement& movement) {
  movement.isEnded = true;
  for (LinearMove& move : movement.linearMoves) End(move, movement);
  for (SlotComponent* component : movement.moveComponents) {
    if (auto* shown = component->transformBehaviour()) shown->SetLocalScale(Vector3(1));
  }
  globalLock_.Unlock(movement.toSlot);
}

}  // namespace QvMatch3
