#include "game/match3/actions/RocketActions.h"

#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/LightSlotComponent.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {
namespace {

constexpr float leastSpeed = 1;  // in cells a second, so that it leaves the board with any tuning

std::vector<Slot*> GetPathSlots(const Match3Board& board, IntVector2 position, IntVector2 direction) {
  std::vector<Slot*> path;
  for (; board.IsInBoard(position); position += direction) {
    if (Slot* slot = board.GetSlot(position)) path.push_back(slot);
  }
  return path;
}

}  // namespace

// One half of a rocket.

FlyRocketPieceAction::FlyRocketPieceAction(Match3Game& game, const Params& params)
    : SteppedAction(game),
      params(params),
      pathSlots(GetPathSlots(board, params.position, params.direction)),
      settings_(tuning.flyRocketPieceSettings),
      prelock_(lockContainer.NewLock() = {.isSlotGravitySuspended = true,
                                          .isChipGeneratorSuspended = true,
                                          .isAvailableForDiscoBombSuspended = true,
                                          .isAboutToBeDestroyed = true}),
      individualLock_(lockContainer.NewLock() = {.isSlotGravitySuspended = true}),
      hasCarpet_(params.isHavingCarpet || (game.GetSlot(params.position) &&
                                           game.GetSlot(params.position)->canCarpetSpreadFromHere())) {
  if (params.prelock) prelock_.LockSlots(pathSlots);

  Slot* origin = game.GetSlot(params.position);
  for (Slot* slot : pathSlots) {
    if (params.ignoreOriginSlot && slot == origin) continue;
    LightingBolt* bolt = params.affectorExport
                             ? params.affectorExport->GetLigtingBoltForSlots(params.position, slot->position)
                             : nullptr;
    if (!bolt && origin && slot == pathSlots.back() && settings_.putBoltOnLastSlot) {
      bolt = &game.CreateLightingBolt(LightingBolt::Kind::Powerup, *origin, *slot);
      hasCreatedBolt_ = true;
    }
    if (bolt) bolts_.push_back(bolt);
  }

  if (params.ignoreOriginSlot) return;  // the other half shows the start
  game.CreateParticles(game.LocalPositionOfCenter(params.position),
                       {PositionType::OnRocketStart,
                        params.direction.x == 0 ? ChipType::VerticalRocket : ChipType::HorizontalRocket});
}

Steps FlyRocketPieceAction::Run() {
  const float timeScale = settings_.timeScale;
  float step = 0;  // the time of the current step
  if (hasCreatedBolt_) {
    for (float time = 0; time < settings_.boltDelay; step = timeScale * co_await NextFrame{}) time += step;
  }

  if (settings_.useCameraShake) game.ShakeCamera(settings_.cameraShake);
  const Vector3 start = game.LocalPositionOfCenter(params.position);
  Shown& rocket =
      game.pieces.Show({.pieceType = PieceType::RocketPiece, .direction = params.direction}, start);
  for (float time = 0; time < settings_.initialDelay; step = timeScale * co_await NextFrame{}) {
    time += board.currentFrameTime;
  }

  auto& hit = *board.arena.NewUntilRest<SlotDestroyParams>(SlotDestroyParams{
      .isHitByBomb = true,
      .bombType = params.direction.y != 0 ? ChipType::VerticalRocket : ChipType::HorizontalRocket,
      .isHavingCarpet = hasCarpet_});
  const Vector3 forward = params.direction.ToVector3();
  Vector3 current = start + forward * settings_.initialDisplace;
  auto next = pathSlots.begin();  // the first slot that has not been reached
  float time = 0;
  for (;; step = timeScale * co_await NextFrame{}) {
    time += step;
    const float speedUp = Eased(settings_.velocityChangeCurve, settings_.accelerationTime.InverseLerp(time));
    const float speed = std::max(leastSpeed, settings_.speedRange.Lerp(speedUp));
    current += forward * (speed * step);
    const Vector3 ahead = current + forward * (speed * settings_.timeAheadDestroy);
    while (next != pathSlots.end() && !hit.isRocketStopped &&
           glm::dot(forward, ahead - (*next)->localPositionOfCenter()) >= 0) {
      OnReached(**next++, hit);
    }

    rocket.localPosition = current;
    if (params.canUseScale) Stretch(rocket, speedUp);
    if (!settings_.keepBaltsDistance) {
      const Vector3 tip = current + forward * (board.slotPhysicalSize.x / 2);
      for (LightingBolt* bolt : bolts_) bolt->startPosition = tip;
    }
    UpdateLockedSlots(step);
    const int outside = board.DistanceOutsideBoard(game.BoardPositionFromLocalPositionRound(current));
    if (hit.isRocketStopped || outside >= std::max(1, settings_.slotsOutside)) break;
  }
  game.pieces.Hide(&rocket);

  for (; time < settings_.minBoltDuration; step = timeScale * co_await NextFrame{}) {
    time += step;
    UpdateLockedSlots(step);
  }
  RemoveBolts(nullptr);
  while (UpdateLockedSlots(step)) step = timeScale * co_await NextFrame{};
}

void FlyRocketPieceAction::Stretch(Shown& rocket, float speedUp) const {
  const Vector3 scale = Lerp(settings_.scaleMin, settings_.scaleMax, speedUp);
  rocket.localScale = {params.direction.y != 0 ? scale.y : scale.x, scale.y, scale.z};
}

void FlyRocketPieceAction::OnReached(Slot& slot, SlotDestroyParams& hit) {
  hit.isHavingCarpet |= slot.canCarpetSpreadFromHere();
  const IntVector2 way = slot.position - params.position;
  const float distance =
      InverseLerp(0, settings_.maxLightDistance, static_cast<float>(std::abs(way.x + way.y)));
  slot.light()->AddLightWithDuration(settings_.lightIntensityRange.Lerp(distance), settings_.lightDuration);
  if (settings_.additionalTimeToKeepLock > 0) {
    individualLock_.LockSlot(&slot);
    lockedSlots_.push_back({&slot});
  }
  if (params.ignoreOriginSlot && way == IntVector2::zero) return;

  if (!settings_.keepBaltsDistance) RemoveBolts(&slot);
  slot.OnDestroySlot(hit);
  prelock_.Unlock(&slot);
  PushNeighbours(slot);
}

void FlyRocketPieceAction::PushNeighbours(const Slot& slot) const {
  const IntVector2 side = params.direction.orthogonal();
  for (IntVector2 way : {side, -side}) {
    Slot* neighbour = game.GetSlot(slot.position + way);
    if (!neighbour) continue;
    neighbour->offsetPosition = neighbour->positionIntegrator.currentPosition =
        way.ToVector3() * settings_.shockWaveOffset;
  }
}

// Removes the bolts that end on that slot, or all if it is null.
void FlyRocketPieceAction::RemoveBolts(const Slot* endSlot) {
  std::erase_if(bolts_, [&](LightingBolt* bolt) {
    if (endSlot && bolt->endSlot != endSlot) return false;
    game.RemoveFromGame(bolt);
    return true;
  });
}

// Returns whether any slot was still locked.
bool FlyRocketPieceAction::UpdateLockedSlots(float time) {
  const bool isAnyLocked = !lockedSlots_.empty();
  std::erase_if(lockedSlots_, [&](LockedSlot& locked) {
    locked.timeLocked += time;
    if (locked.timeLocked < settings_.additionalTimeToKeepLock) return false;
    individualLock_.Unlock(locked.slot);
    return true;
  });
  return isAnyLocked;
}

// A line.

FlyLineRocketAction::FlyLineRocketAction(Match3Game& game, const Params& params)
    : SteppedAction(game), params(params) {
  if (params.bombChip) params.bombChip->RemoveFromSlot();

  const IntVector2 direction =
      params.rocketType == ChipType::HorizontalRocket ? IntVector2::right : IntVector2::up;
  for (bool isSecond : {false, true}) {
    pieceActions_.push_back(&game.Make<FlyRocketPieceAction>(
        {.position = params.position,
         .direction = isSecond ? -direction : direction,
         .prelock = params.prelock,
         .ignoreOriginSlot = isSecond,
         .canUseScale = params.canUseScale,
         .isHavingCarpet = params.isHavingCarpet,
         .affectorExport = params.swapParams ? params.swapParams->affectorExport : nullptr}));
  }
  game.Play(SFXType::FlyRocket);
}

Steps FlyLineRocketAction::Run() {
  if (params.bombChip) params.bombChip->RemoveFromGame();
  for (FlyRocketPieceAction* piece : pieceActions_) board.actionManager.AddAction(*piece);
  co_await NextFrame{};
}

// A cross.

FlyCrossRocketAction::FlyCrossRocketAction(Match3Game& game, const Params& params)
    : SteppedAction(game), params(params) {
  Lock& globalLock = lockContainer.NewLock();
  globalLock.isChipGeneratorSuspended = globalLock.isSlotGravitySuspended = true;
  globalLock.isAvailableForDiscoBombSuspended = true;
  for (Chip* chip : params.bombChips) {
    globalLock.LockSlot(chip->lastConnectedSlot);
    chip->RemoveFromGame();
  }
  if (params.affectorExport) {
    affectorExport_ = std::make_shared<InputAffectorExport>();
    affectorExport_->affectorExports = std::exchange(params.affectorExport->affectorExports, {});
  }

  const float rowDelay = params.useDelayBetweenRowsAndColumns
                             ? tuning.flyCrossRocketActionSettings.delayBetweenRowsAndColumns
                             : 0;
  AddFlyDescriptorPairs(params.columns, IntVector2::right, IntVector2::up, 0);
  AddFlyDescriptorPairs(params.rows, IntVector2::up, IntVector2::left, rowDelay);
  if (!params.prelockAll) return;
  for (FlyDescriptor& descriptor : flyDescriptors_) {
    descriptor.action = &CreateFlyPieceAction(descriptor);
    globalLock.LockSlots(descriptor.action->pathSlots);
  }
}

// Adds `count` lines side by side. Those further from the centre start later.
void FlyCrossRocketAction::AddFlyDescriptorPairs(int count, IntVector2 side, IntVector2 direction,
                                                 float delay) {
  for (int i = 0; i < count; ++i) {
    const int distance = i - count / 2;
    const IntVector2 position = params.originPosition + distance * side;
    if (board.IsOutOfBoard(position)) continue;
    const float start =
        delay + tuning.flyCrossRocketActionSettings.delayForDistance * static_cast<float>(std::abs(distance));
    flyDescriptors_.push_back({position, direction, start, true});
    flyDescriptors_.push_back({position, -direction, start, false});
  }
}

FlyRocketPieceAction& FlyCrossRocketAction::CreateFlyPieceAction(const FlyDescriptor& descriptor) {
  return game.Make<FlyRocketPieceAction>({.position = descriptor.position,
                                          .direction = descriptor.direction,
                                          .prelock = true,
                                          .ignoreOriginSlot = descriptor.ignoreOriginSlot,
                                          .canUseScale = true,
                                          .isHavingCarpet = params.isHavingCarpet,
                                          .affectorExport = affectorExport_});
}

Steps FlyCrossRocketAction::Run() {
  game.Play(SFXType::FlyCrossRocketAction);
  for (float time = 0;; time += co_await NextFrame{}) {
    for (FlyDescriptor& descriptor : flyDescriptors_) {
      if (descriptor.isActivated || time < descriptor.delay) continue;
      descriptor.isActivated = true;
      if (!descriptor.action) descriptor.action = &CreateFlyPieceAction(descriptor);
      board.actionManager.AddAction(*descriptor.action);
    }
    if (std::ranges::all_of(flyDescriptors_, &FlyDescriptor::isActivated)) break;
  }
  if (affectorExport_) affectorExport_->Clear(game);
}

}  // namespace QvMatch3
