#include "game/match3/actions/ExplosionActions.h"

#include "game/match3/actions/DestroyActions.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/LightSlotComponent.h"

namespace QvMatch3 {
namespace {

// Nothing falls into a blast while it spreads, and no other effect chooses its slots.
void LockAll(LockContainer& container, const std::vector<std::vector<Slot*>>& rings) {
  Lock& lock = container.NewLock();
  lock.isSlotGravitySuspended = lock.isChipGeneratorSuspended = true;
  lock.isAvailableForDiscoBombSuspended = lock.isAboutToBeDestroyed = true;
  for (const std::vector<Slot*>& ring : rings) lock.LockSlots(ring);
}

}  // namespace

// Bombs.

ExplosionAction::ExplosionAction(Match3Game& game, const Params& params)
    : SteppedAction(game),
      params(params),
      rings_(static_cast<size_t>(params.reach) + 1),
      hasCarpet_(params.isHavingCarpet) {
  if (params.bombChip) params.bombChip->RemoveFromSlot();

  const std::vector<Slot*>& area = params.isUsingBombAreaOfEffect
                                       ? game.GetBombArea(params.position, params.reach)
                                       : game.GetArea(params.position, params.reach);
  for (Slot* slot : area) {
    const IntVector2 way = slot->position - params.position;
    rings_[static_cast<size_t>(std::max(std::abs(way.x), std::abs(way.y)))].push_back(slot);
    hasCarpet_ |= slot->canCarpetSpreadFromHere();
  }
  LockAll(lockContainer, rings_);
  game.CreateParticles(game.LocalPositionOfCenter(params.position),
                       {PositionType::OnExplosion, params.seenAs});
  game.Play(params.seenAs == ChipType::DiscoBall ? SFXType::DiscoBallExplode : SFXType::BombExplode);
}

Steps ExplosionAction::Run() {
  const ExplosionActionSettings& settings = tuning.explosionSettings;
  auto& hit =
      *board.arena.NewUntilRest<SlotDestroyParams>(SlotDestroyParams{.isHitByBomb = true,
                                                                     .bombType = ChipType::Bomb,
                                                                     .isExplosion = true,
                                                                     .explosionCentre = params.position,
                                                                     .isHavingCarpet = hasCarpet_});
  if (params.bombChip)
    game.Start<DestroyChipActionGrow>({.chip = params.bombChip, .slot = params.bombChip->lastConnectedSlot});
  if (settings.useCameraShake && tuning.generalSettings.shakeSettings)
    game.ShakeCamera(*tuning.generalSettings.shakeSettings);

  for (size_t i = 0; i < rings_.size(); ++i) {
    if (i == 1) co_await Pause(settings.delay, board.currentDeltaTime);  // minus the current step
    if (i > 1) co_await Pause(settings.useSecondaryDelay ? settings.secondaryDelay : settings.delay);

    const float distance = InverseLerp(0, settings.maxLightDistance, static_cast<float>(i));
    for (Slot* slot : rings_[i]) {
      slot->OnDestroySlot(hit);
      slot->light()->AddLightWithDuration(settings.lightIntensityRange.Lerp(distance),
                                          settings.lightDuration);
    }
  }
  lockContainer.UnlockAll();
  game.AffectOuterCircleWithExplosion(params.position, params.reach + 1, settings.shockWaveOffset);
  game.AffectOuterCircleWithExplosion(params.position, params.reach + 2, settings.shockWaveOffsetR1);
}

// The cross where a missile takes off.

CrossExplosionAction::CrossExplosionAction(Match3Game& game, const Params& params)
    : SteppedAction(game), params(params), rings_(static_cast<size_t>(params.radius) + 1) {
  auto add = [&](int ring, IntVector2 way) {
    if (Slot* slot = game.GetSlot(params.startPosition + ring * way))
      rings_[static_cast<size_t>(ring)].push_back(slot);
  };
  add(0, IntVector2::zero);
  for (int i = 1; i <= params.radius; ++i) {
    for (IntVector2 way : IntVector2::upDownLeftRight) add(i, way);
  }
  LockAll(lockContainer, rings_);
  game.CreateParticles(game.LocalPositionOfCenter(params.startPosition),
                       {PositionType::OnSeekingMissleExplosion, ChipType::SeekingMissle});
}

Steps CrossExplosionAction::Run() {
  const CrossExplosionActionSettings& settings = tuning.crossExplosionSettings;
  auto& hit = *board.arena.NewUntilRest<SlotDestroyParams>(
      SlotDestroyParams{.isHitByBomb = true,
                        .isExplosion = params.explode,
                        .explosionCentre = params.startPosition,
                        .isHavingCarpet = params.isHavingCarpet});
  if (params.bombChip)
    game.Start<DestroyChipAction>({.chip = params.bombChip, .slot = game.GetSlot(params.startPosition)});

  for (const std::vector<Slot*>& ring : rings_) {
    co_await Pause(settings.delay);
    for (Slot* slot : ring) {
      slot->OnDestroySlot(hit);
      slot->light()->AddLight(settings.lightIntensityRange.min);
    }
  }
  game.AffectOuterCircleWithExplosion(params.startPosition, params.radius, settings.shockWaveOffset);
  co_await Pause(settings.lockReleaseDelay);
}

}  // namespace QvMatch3
