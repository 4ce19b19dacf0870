#include "game/match3/actions/DiscoBallActions.h"

#include <algorithm>
#include <cmath>

#include "game/match3/actions/CollectPointsAction.h"
#include "game/match3/actions/DestroyActions.h"
#include "game/match3/input/DiscoChipAffectors.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/LightSlotComponent.h"

namespace QvMatch3 {
namespace {

constexpr float lightningDuration = 1;

Lock& StopGenerators(Match3Game& game, LockContainer& locks) {
  Lock& lock = locks.NewLock();
  lock.isChipGeneratorSuspended = true;
  game.AddLockToAllSlots(lock);
  return lock;
}

// Hits the slots, and the disco ball's own slot last. Pieces that were replaced by powerups go off by
// themselves. Around the others, blockers react as they do next to a match.
void DestroyAll(Match3Game& game, std::vector<Slot*> slots, const DiscoParams& disco, bool isHavingCarpet) {
  auto& params = *game.board.arena.NewUntilRest<SlotDestroyParams>();
  params.isHitByBomb = params.isBombAllowingNeighbourDestroy = true;
  params.bombType = ChipType::DiscoBall;
  params.isHavingCarpet = isHavingCarpet;
  slots.push_back(disco.originSlot);
  for (Slot* slot : slots) {
    slot->OnDestroySlot(params);
    game.AffectOuterCircleWithExplosion(slot->position, 1,
                                        game.tuning.discoBallDestroyActionSettings.shockWaveOffset);
    if (disco.replaceWithBombs) continue;
    for (Slot* neighbour : slot->neigbourSlots()) neighbour->OnDestroyNeighbourSlot(*slot, params);
  }
}

}  // namespace

// After a swap.

DiscoBallDestroyAction::DiscoBallDestroyAction(Match3Game& game, const Params& params)
    : SteppedAction(game),
      params(params),
      affectedSlots_(game.SlotsInDiscoBallDestroy(params.itemColor, params.replaceWithBombs)),
      slotLock_(lockContainer.NewLock()),
      stopGeneratorsLock_(StopGenerators(game, lockContainer)) {
  slotLock_.isSlotGravitySuspended = slotLock_.isSlotMatchingSuspended = true;
  slotLock_.isAvailableForDiscoBombSuspended = true;
  slotComponentLock_.isDestroySuspended = true;

  if (params.originBomb) params.originBomb->RemoveFromSlot();
  if (params.otherBomb) {
    slotLock_.LockSlot(params.otherBomb->lastConnectedSlot);
    params.otherBomb->RemoveFromGame();
  }
  slotLock_.LockSlot(params.originSlot);
  slotLock_.LockSlots(affectedSlots_);
  for (Slot* slot : affectedSlots_) Protect(*slot->chip());
}

void DiscoBallDestroyAction::Protect(Chip& chip) {
  chip.AddLock(&slotComponentLock_);
  protectedChips_.push_back(&chip);
}

Steps DiscoBallDestroyAction::Run() {
  const DiscoBallDestroyActionSettings& settings = tuning.discoBallDestroyActionSettings;
  const float stagger = settings.delayBetweenAffectedSlots;
  float duration = settings.initialShakeTime;
  if (!affectedSlots_.empty())
    duration += stagger * static_cast<float>(affectedSlots_.size()) + settings.shakeTimeForSlot;
  duration = std::max(settings.minTotalDuration, duration);
  // The preview has already shown a part of this.
  if (params.isInstant)
    duration = params.bolts.empty() ? 0 : std::max(0.0f, duration / 2 - params.affectorDuration);

  const bool isHavingCarpet =
      params.isHavingCarpet || std::ranges::any_of(affectedSlots_, &Slot::canCarpetSpreadFromHere);
  std::vector<Steps> shakes{Shake(params.originBomb, duration)};
  for (size_t i = 0; i < affectedSlots_.size(); ++i) {
    const float delay = params.isInstant ? 0 : stagger * static_cast<float>(i);
    shakes.push_back(ShakeSlot(affectedSlots_[i], delay, duration - delay));
  }
  co_await Together(std::move(shakes));

  for (Chip* chip : protectedChips_) chip->RemoveLock(&slotComponentLock_);
  if (settings.useCameraShake && !params.replaceWithBombs) game.ShakeCamera(settings.cameraShake);
  DestroyAll(game, affectedSlots_, params, isHavingCarpet);
  for (Slot* slot : affectedSlots_) {  // pieces that survived go back to their cells
    if (slot->chip() && !slot->chip()->isMoving())
      slot->chip()->shown.localPosition = slot->localPositionOfCenter();
  }
  game.Play(SFXType::DiscoBallExplode);
  if (params.originBomb)
    game.Start<DestroyChipActionGrow>({params.originBomb, params.originBomb->lastConnectedSlot});
  for (LightingBolt* bolt : params.bolts) game.RemoveFromGame(bolt);
}

Steps DiscoBallDestroyAction::ShakeSlot(Slot* slot, float delay, float duration) {
  if (delay > 0) co_await Seconds{delay};
  if (!slot->chip()) co_return;
  Chip* chip = params.replaceWithBombs ? Replace(*slot) : slot->chip();

  const float intensity = tuning.discoBallDestroyActionSettings.touchSlotLightIntensity;
  slot->light()->AddIntensityChange(
      {.intensityRange = {intensity, intensity}, .easeCurve = QvMath::Ease::Linear, .duration = duration});
  slot->light()->AddIntensityChange({.delay = delay,
                                     .intensityRange = {intensity, 0},
                                     .easeCurve = QvMath::Ease::EaseOutCubic,
                                     .duration = 0.5f});
  co_await Shake(chip, duration);
}

Chip* DiscoBallDestroyAction::Replace(Slot& slot) {
  // The replaced piece counts for its goals, as it does when the player's preview replaces it.
  slot.chip()->RemoveFromGameWithPickupGoal(nullptr);
  ChipType type = params.bombType;
  if (IsRocket(type))
    type = game.RandomRange(0, 100) < 50 ? ChipType::VerticalRocket : ChipType::HorizontalRocket;
  Chip* powerup = game.pieces.CreatePowerupInSlot(slot, type);
  Protect(*powerup);
  return powerup;
}

Steps DiscoBallDestroyAction::Shake(Chip* chip, float duration) {
  if (!chip) co_return;
  const DiscoBallDestroyActionSettings& settings = tuning.discoBallDestroyActionSettings;
  Vector3 direction =
      chip->lastConnectedSlot->localPositionOfCenter() - params.originSlot->localPositionOfCenter();
  direction = direction == Vector3(0) ? Vector3(0, 1, 0) : glm::normalize(direction);
  const float amplitude = settings.amplitudeRange.Random(board.otherRandomProvider);
  for (float time = 0; time <= duration; time += co_await NextFrame{}) {
    const float phase = settings.angleSpeed * time * 57.29578f;
    chip->shown.localOffsetPosition = direction * std::sin(phase) * amplitude;
  }
  chip->shown.localOffsetPosition = Vector3(0);
}

// After a hit.

DiscoBallDestroyInstantAction::DiscoBallDestroyInstantAction(Match3Game& game, const Params& params)
    : SteppedAction(game),
      params(params),
      affectedSlots_(game.SlotsInDiscoBallDestroy(params.itemColor, params.replaceWithBombs)),
      slotLock_(lockContainer.NewLock()),
      stopGeneratorsLock_(StopGenerators(game, lockContainer)) {
  slotLock_.SuspendAllButArrivals();
  if (params.originBomb) params.originBomb->RemoveFromSlot();
  slotLock_.LockSlot(params.originSlot);
  slotLock_.LockSlots(affectedSlots_);
}

Steps DiscoBallDestroyInstantAction::Run() {
  DiscoChipAffector lightning(game, *params.originSlot, affectedSlots_, params.itemColor);
  for (float time = 0, step = 0; time < lightningDuration; time += step) {
    lightning.Update();
    step = co_await NextFrame{};
    if (params.originBomb) params.originBomb->Arrive(step);
  }
  lightning.Clear();
  slotLock_.UnlockAll();
  stopGeneratorsLock_.UnlockAll();
  DestroyAll(game, affectedSlots_, params, params.isHavingCarpet);
  if (params.originBomb) {
    CollectPointsAction::OnChipDestroy(*params.originBomb, *board.arena.NewUntilRest<SlotDestroyParams>());
    game.Start<DestroyChipActionGrow>({params.originBomb, params.originBomb->lastConnectedSlot});
  }
  co_await NextFrame{};
}

}  // namespace QvMatch3
