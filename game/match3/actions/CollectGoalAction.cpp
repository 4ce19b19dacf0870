#include "game/match3/actions/CollectGoalAction.h"

#include "game/match3/actions/TimedPart.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {

CollectGoalAction::CollectGoalAction(Match3Game& game, const Params& params)
    : SteppedAction(game),
      params(params),
      shown_(params.moveTransform ? *params.moveTransform : params.chip->shown),
      globalLock_(lockContainer.NewLock()) {
  globalLock_.isSlotGravitySuspended = globalLock_.isChipGeneratorSuspended = true;
  if (params.monsterToFeed) params.monsterToFeed->OnStartCollectAnimation();
  if (params.chip) {
    params.chip->RemoveFromSlot();
    chipLock_.isRemoveFromGameDestroySuspended = true;  // if it is removed meanwhile, it stays visible
    params.chip->AddLock(&chipLock_);
  }
  globalLock_.LockSlot(params.chipSlot);
  globalLock_.LockSlots(params.otherAffectedSlots);
}

void CollectGoalAction::OnUpdate(float deltaTime) {
  SteppedAction::OnUpdate(deltaTime);
  lockedTime_ += deltaTime;
  if (lockedTime_ > tuning.collectGoalSettings.timeToLockSlot) globalLock_.UnlockAll();
}

Steps CollectGoalAction::Run() {
  const CollectGoalSettings& settings = tuning.collectGoalSettings;
  game.Play(params.collectMoreMovesCount > 0 ? SFXType::CollectMoreMovesStart : SFXType::CollectGoalStart);
  shown_.sorting = settings.sortingLayer;
  ShowDestroyed();
  co_await Together({ScaleUp(), Push()});
  shown_.sorting = settings.sortingLayerFly;
  co_await Travel();
  Arrive();
}

void CollectGoalAction::ShowDestroyed() {
  const Chip* chip = params.chip;
  const SlotDestroyParams* destroy = params.destroyParams;
  const bool isFromRocket = destroy && destroy->isHitByBomb && IsRocket(destroy->bombType);
  if (!tuning.collectGoalSettings.useParticlesForChip || !chip || !chip->canFormColorMatches() ||
      isFromRocket || params.skipScale)
    return;
  game.CreateParticles(shown_.localPosition, {params.isExplosion ? PositionType::OnDestroyChipExplosion
                                                                 : PositionType::OnDestroyChip,
                                              chip->chipType, chip->itemColor});
}

Steps CollectGoalAction::ScaleUp() {
  const CollectGoalSettings& settings = tuning.collectGoalSettings;
  shown_.alpha = 1;
  if (params.smallScale) shown_.localScale = {settings.smallScale, settings.smallScale, 1};
  const Vector3 start = shown_.localScale;
  const float scale =
      params.smallScale && settings.useSmallEndScale ? settings.smallEndScale : settings.scaleUpScale;
  const Vector3 end(scale, scale, 1);

  if (params.delay > 0) co_await Seconds{params.delay};
  if (params.skipScale) {
    shown_.localScale = end;
    co_return;
  }
  co_await TimedPart(settings.scaleUpDuration, [&](float t) {
    shown_.localScale = LerpUnclamped(start, end, Eased(settings.scaleUpCurve, t));
  });
}

Steps CollectGoalAction::Push() {
  const CollectGoalSettings& settings = tuning.collectGoalSettings;
  const Vector3 start = shown_.localPosition;
  const Vector3 away = start - game.LocalPositionOfCenter(params.explosionCentre);
  const float distance = params.isExplosion  ? settings.distanceWithBomb
                         : params.isMagicHat ? settings.distanceWithMagicHat
                                             : settings.distanceWithSwap;
  const Vector3 end = start + (away == Vector3(0) ? away : glm::normalize(away) * distance);
  co_await TimedPart(settings.bombDuration, [&](float t) {
    shown_.localPosition = LerpUnclamped(start, end, Eased(settings.bombCurve, t));
  });
}

Steps CollectGoalAction::Travel() {
  const CollectGoalSettings& settings = tuning.collectGoalSettings;
  const Vector3 start = shown_.localPosition, startScale = shown_.localScale;
  Vector3 end = game.PanelPosition();
  if (params.monsterToFeed) end = params.monsterToFeed->shown.localPosition;
  end.z = 0;
  const float duration =
      settings.travelSpeed > 0 ? glm::distance(start, end) / settings.travelSpeed : settings.travelDuration;

  // The rules don't know where the panels are. Rendering leads the piece to the real place during the flight.
  shown_.target = params.monsterToFeed               ? Shown::Target::None
                  : params.collectMoreMovesCount > 0 ? Shown::Target::Moves
                                                     : Shown::Target::Goal;
  shown_.goal = params.goal;
  co_await TimedPart(duration, [&](float t) {
    const float way = Eased(settings.travelCurve, t);
    shown_.localPosition = LerpUnclamped(start, end, way);
    shown_.towardsTarget = way;
    if (settings.orthoDistance != 0)
      shown_.localPosition.y += settings.orthoDistance * Eased(settings.orthoCurve, t);
    if (settings.useScaleCurve) shown_.localScale = startScale * settings.scaleCurve.Evaluate(t);
  });
}

void CollectGoalAction::Arrive() {
  if (params.moveTransform) board.shown.Remove(*params.moveTransform);
  if (params.chip) {
    params.chip->RemoveLock(&chipLock_);
    params.chip->RemoveFromGame();
  }
  globalLock_.UnlockAll();
  game.OnCollectedMoreMoves(params.collectMoreMovesCount);
  game.OnPickupGoal(params.goal, params.destroyParams);
  if (params.monsterToFeed) params.monsterToFeed->OnCollected(game);
}

}  // namespace QvMatch3
