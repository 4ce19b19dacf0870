#include "game/match3/actions/PlacePowerupAction.h"

#include <algorithm>

#include "game/match3/actions/CreatePowerupAction.h"
#include "game/match3/actions/TimedPart.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {
namespace {

bool HasPlainChip(const Slot& slot) {
  return slot.chip() && slot.chip()->chipType == ChipType::Chip;
}

// Hats, pots and gaps stay where they are. Things to collect must not be replaced, or they would be
// missing for good.
bool CanBeReplaced(const Slot& slot) {
  const Chip* chip = slot.chip();
  return !slot.isPowerupReplacementSuspended() && !slot.isPreventingGravity() &&
         !(chip && (chip->isPickupElement() || chip->isFallingPickupElement()));
}

bool IsTappable(const Slot& slot) {
  return !slot.isTapToActivateSuspended() && CanBeReplaced(slot);
}

// Whether a disco ball could be swapped with a neighbour here at once.
bool IsSwappableForDiscoBall(Slot& slot) {
  return !slot.isSlotSwapSuspended() && CanBeReplaced(slot) &&
         std::ranges::any_of(slot.neigbourSlots(), [](const Slot* neighbour) {
           const Chip* chip = neighbour->chip();
           return chip && !neighbour->isSlotSwapSuspended() &&
                  (chip->canFormColorMatches() || chip->isPowerup());
         });
}

}  // namespace

// Prefers plain pieces in slots where the powerup can be used at once. The second choice is any slot where it
// can be used, the third any slot that may be replaced.
Slot* PlacePowerupAction::GetSlotThatCanBeReplacedWithPowerup(Match3Game& game, ChipType powerup) {
  auto isUsable = [&](Slot& slot) {
    return powerup == ChipType::DiscoBall ? IsSwappableForDiscoBall(slot) : IsTappable(slot);
  };
  std::vector<Slot*> candidates;
  auto collect = [&](auto test) {
    for (Slot* slot : game.board.slots) {
      if (slot && test(*slot)) candidates.push_back(slot);
    }
    return !candidates.empty();
  };
  if (!collect([&](Slot& slot) { return HasPlainChip(slot) && isUsable(slot); }) && !collect(isUsable) &&
      !collect(CanBeReplaced))
    return nullptr;
  return candidates[static_cast<size_t>(game.RandomRange(0, static_cast<int>(candidates.size())))];
}

PlacePowerupAction::PlacePowerupAction(Match3Game& game, const Params& params)
    : SteppedAction(game),
      params(params),
      slot_(params.slotWhereToPlacePowerup ? params.slotWhereToPlacePowerup
                                           : GetSlotThatCanBeReplacedWithPowerup(game, params.powerup)),
      slotLock_(lockContainer.NewLock()) {
  slotLock_.isPowerupReplacementSuspended = slotLock_.isDestroySuspended = true;
  slotLock_.isSlotGravitySuspended = slotLock_.isSlotMatchingSuspended = true;
  slotLock_.isAvailableForSeekingMissileSuspended = slotLock_.isAvailableForDiscoBombSuspended = true;
  slotLock_.LockSlot(slot_);
}

Steps PlacePowerupAction::Run() {
  if (!slot_) co_return;
  if (params.initialDelay > 0) co_await Seconds{params.initialDelay};
  if (slot_->chip()) slot_->chip()->RemoveFromGame();
  if (params.internalAnimation) {
    co_await Appear();
  } else {
    game.Start<CreatePowerupAction>({.positionWherePowerupWillBeCreated = slot_->position,
                                     .powerupToCreate = params.powerup,
                                     .addCoins = params.addCoins});
    co_await NextFrame{};
  }
  slotLock_.UnlockAll();
  if (params.onComplete) params.onComplete();
}

Steps PlacePowerupAction::Appear() {
  const PlacePowerupActionSettings& settings = tuning.placePowerupActionSettings;
  Chip* powerup = game.pieces.CreatePowerupInSlot(*slot_, params.powerup);
  powerup->carriesCoins = params.addCoins;
  const ParticlesKind effect{PositionType::BombCreate};
  game.CreateParticles(slot_->localPositionOfCenter(), effect);

  const Vector3 startScale(settings.startScale, settings.startScale, 1);
  bool isShownAgain = false;
  co_await TimedPart(settings.durationForPowerup, [&](float t) {
    const float grown = Eased(settings.powerupCurve, t);
    powerup->shown.localScale = LerpUnclamped(startScale, Vector3(1), grown);
    powerup->shown.alpha = Lerp(settings.startAlpha, 1.0f, grown);
    if (t >= settings.normalizedTimeForParticles && !std::exchange(isShownAgain, true))
      game.CreateParticles(slot_->localPositionOfCenter(), effect);
  });
}

}  // namespace QvMatch3
