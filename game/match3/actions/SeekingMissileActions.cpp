#include "game/match3/actions/SeekingMissileActions.h"

#include "game/match3/actions/ExplosionActions.h"
#include "game/match3/actions/MissileFlight.h"
#include "game/match3/actions/RocketActions.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/pieces/LightSlotComponent.h"
#include "game/match3/tuning/Reaches.h"

namespace QvMatch3 {
namespace {

bool IsStartingOnCarpet(Slot& slot) {
  return slot.canCarpetSpreadFromHere() ||
         std::ranges::any_of(slot.neigbourSlots(), &Slot::canCarpetSpreadFromHere);
}

}  // namespace

// One missile.

SeekingMissileAction::SeekingMissileAction(Match3Game& game, const Params& params)
    : SteppedAction(game),
      params(params),
      targetLock_(lockContainer.NewLock() = {.isSlotGravitySuspended = true,
                                             .isChipGeneratorSuspended = true,
                                             .isAvailableForSeekingMissileSuspended = true,
                                             .isAboutToBeDestroyed = true}),
      sourceLock_(lockContainer.NewLock() = {.isSlotGravitySuspended = true,
                                             .isChipGeneratorSuspended = true,
                                             .isAvailableForSeekingMissileSuspended = true}),
      hasCarpet_(params.isHavingCarpet || IsStartingOnCarpet(*params.startSlot)),
      endSlot_(params.startSlot) {
  Slot& start = *params.startSlot;
  if (params.doCrossExplosion) {
    game.Start<CrossExplosionAction>({.startPosition = start.position,
                                      .radius = game.SeekingMissleCrossRadius(),
                                      .isHavingCarpet = hasCarpet_});
  }

  const std::vector<Slot*>& best =
      params.otherChipType ? game.goals.BestSlotsForSeekingMissleWithChip(game, start, *params.otherChipType)
                           : game.goals.BestSlotsForSeekingMissle(game, start);
  if (!best.empty()) endSlot_ = best[static_cast<size_t>(game.RandomRange(0, static_cast<int>(best.size())))];
  targetLock_.LockSlot(endSlot_);
  sourceLock_.LockSlot(&start);
  game.Play(SFXType::SeekingMissleTakeOff);
}

Steps SeekingMissileAction::Run() {
  const SeekingMissileActionSettings& settings = tuning.seekingMissileSettings;
  if (settings.useCameraShakeOnTakeOff) game.ShakeCamera(settings.takeOffCameraShake);
  sourceLock_.UnlockAll();
  endSlot_->light()->AddIntensityChange(settings.lightIntensityChange);
  co_await Fly();
  Land();
}

Steps SeekingMissileAction::Fly() {
  const SeekingMissileActionSettings& settings = tuning.seekingMissileSettings;
  const Vector3 start =
      settings.overrideStartPosition ? settings.startPosition : params.startSlot->localPositionOfCenter();
  const Vector3 end = settings.overrideEndPosition ? settings.endPosition : endSlot_->localPositionOfCenter();
  const float t = settings.overrideT ? settings.t : board.otherRandomProvider.Range(0.0f, 1.0f);

  MissileFlight flight(settings, board.slotPhysicalSize.x, start, end, t);
  Shown& missile = game.pieces.Show(
      {.pieceType = PieceType::SeekingMissile, .chipType = params.otherChipType.value_or(ChipType::Unknown)},
      start);
  while (flight.state != MissileFlight::State::Landed) {
    const float scale = settings.altutudeScale.Lerp(InverseLerp(0, settings.maxAltitude, flight.height));
    missile.localPosition = Vector3(flight.position, 0);
    missile.localScale = Vector3(scale);
    missile.localRotationOffset = glm::degrees(std::atan2(-flight.direction.x, flight.direction.y));
    flight.Advance(co_await NextFrame{});
  }
  game.pieces.Hide(&missile);
}

void SeekingMissileAction::Land() {
  const SeekingMissileActionSettings& settings = tuning.seekingMissileSettings;
  const IntVector2 target = endSlot_->position;
  targetLock_.UnlockAll();
  endSlot_->light()->AddLight(settings.hitLightIntensity);
  game.CreateParticles(endSlot_->localPositionOfCenter(), {PositionType::MissleHitTarget});
  if (settings.useCameraShakeOnLand) game.ShakeCamera(settings.cameraShake);

  if (!params.otherChipType) {
    game.Play(SFXType::SeekingMissleLand);
    endSlot_->OnDestroySlot(*board.arena.NewUntilRest<SlotDestroyParams>(SlotDestroyParams{
        .isHitByBomb = true, .bombType = ChipType::SeekingMissle, .isHavingCarpet = hasCarpet_}));
  } else if (params.otherChipType == ChipType::Bomb) {
    game.Start<ExplosionAction>({.position = target,
                                 .reach = Reaches::bomb,
                                 .isHavingCarpet = hasCarpet_,
                                 .isUsingBombAreaOfEffect = true});
  } else if (IsRocket(*params.otherChipType)) {
    game.Start<FlyLineRocketAction>({.position = target,
                                     .rocketType = *params.otherChipType,
                                     .prelock = true,
                                     .isHavingCarpet = hasCarpet_});
  }
  game.AffectOuterCircleWithExplosion(target, 1, settings.shockWaveOffset);
  game.AffectOuterCircleWithExplosion(target, 2, settings.shockWaveOffsetR1);
}

// Several missiles.

ComboSeekingMissileAction::ComboSeekingMissileAction(Match3Game& game, const Params& params)
    : SteppedAction(game),
      params(params),
      sourceLock_(
          lockContainer.NewLock() = {.isSlotGravitySuspended = true, .isChipGeneratorSuspended = true}) {
  sourceLock_.LockSlot(params.startSlot);
}

Steps ComboSeekingMissileAction::Run() {
  sourceLock_.UnlockAll();
  for (int i = 0; i < params.rocketsCount; ++i) {
    if (i > 0) co_await Pause(tuning.seekingMissileComboSettings.delay);
    game.Start<SeekingMissileAction>(
        {.startSlot = params.startSlot, .isHavingCarpet = params.isHavingCarpet, .doCrossExplosion = i == 0});
  }
}

}  // namespace QvMatch3
