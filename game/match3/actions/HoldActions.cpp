#include "game/match3/actions/HoldActions.h"

#include <algorithm>

#include "game/match3/input/MatchChipAffector.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {
namespace {

// Lets nothing else happen on the slots.
Lock& HoldAll(LockContainer& locks, const std::vector<Slot*>& slots) {
  Lock& lock = locks.NewLock();
  lock.SuspendAll();
  lock.LockSlots(slots);
  return lock;
}

float Brightness(const DestroyMatchingIslandBlinkSettings& settings, float time, float duration) {
  return LerpUnclamped(1.0f, settings.brightness,
                       Eased(settings.brightnessCurve, InverseLerp(0, duration, time)));
}

}  // namespace

// These measure the frame's time, since the delay is only there for people to see.

DestroyAfterAction::DestroyAfterAction(Match3Game& game, const Params& params)
    : SteppedAction(game), params(params), globalLock_(HoldAll(lockContainer, {params.slot})) {}

Steps DestroyAfterAction::Run() {
  const DestroyMatchingIslandBlinkSettings& settings = tuning.destroyAfterSettings;
  float duration =
      board.otherRandomProvider.Range(settings.dulationToHold, settings.durationToHoldMax);  // always drawn
  if (params.delay > 0) duration = params.delay;

  for (float time = 0; time < duration;) {
    time += board.currentFrameTime;
    if (settings.useBlink) params.chip->shown.brightness = Brightness(settings, time, duration);
    params.chip->Arrive(co_await NextFrame{});
  }
  if (settings.useBlink) params.chip->shown.brightness = 1;
  globalLock_.UnlockAll();
  params.chip->DestroyBomb(*params.destroyParams);
}

DestroyMatchingIslandAction::DestroyMatchingIslandAction(Match3Game& game, const Params& params)
    : SteppedAction(game), params(params), globalLock_(HoldAll(lockContainer, params.allSlots)) {}

Steps DestroyMatchingIslandAction::Run() {
  const SwipeAffectorSettings& settings = tuning.swipeAffectorSettings;
  float duration = settings.minAffectorDuration;
  if (settings.useAutoMatchDuration) duration = std::max(duration, settings.autoMatchDuration);
  Slot* centre =
      params.slotWherePowerupIsCreated ? params.slotWherePowerupIsCreated : params.allSlots.front();
  MatchChipAffector preview(
      game, {.originSlot = centre, .matchingSlots = params.allSlots, .ignoreSlots = params.allSlots});
  for (float time = 0; time < duration; co_await NextFrame{}) {
    time += board.currentFrameTime;
    preview.Update();
  }
  DestroyMatchingIslandArguments shown = params;
  preview.GiveLightingBoltsTo(shown.boltCollection.bolts);
  preview.Clear();
  globalLock_.UnlockAll();
  game.FinishDestroySlots(shown);
}

DestroyMatchingIslandBlinkAction::DestroyMatchingIslandBlinkAction(Match3Game& game, const Params& params)
    : SteppedAction(game), params(params), globalLock_(HoldAll(lockContainer, params.allSlots)) {}

Steps DestroyMatchingIslandBlinkAction::Run() {
  const DestroyMatchingIslandBlinkSettings& settings = tuning.destroyIslandBlinkSettings;
  auto light = [&](float brightness) {
    if (!settings.useBlink) return;
    for (const Slot* slot : params.allSlots) {
      if (slot->chip()) slot->chip()->shown.brightness = brightness;
    }
  };
  for (float time = 0; time < settings.dulationToHold; co_await NextFrame{}) {
    time += board.currentFrameTime;
    light(Brightness(settings, time, settings.dulationToHold));
  }
  light(1);
  globalLock_.UnlockAll();
  game.FinishDestroySlots(params);
}

}  // namespace QvMatch3
