#include "game/match3/input/SwapBackAction.h"

#include "game/match3/actions/TimedPart.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {

SwapBackAction::SwapBackAction(Match3Game& game, const Params& params) : SteppedAction(game), params(params) {
  Slot::SwitchChips(params.slot1, params.slot2, false);
  Lock& lock = lockContainer.NewLock();
  lock.isSlotGravitySuspended = lock.isSlotMatchingSuspended = true;
  lock.LockSlots({params.slot1, params.slot2});
}

Steps SwapBackAction::Run() {
  const SwapChipsActionSettings& settings = tuning.swapChipsActionSettings;
  Shown nobody;  // for a slot without a piece
  auto shownIn = [&](const Slot* slot) { return slot->chip() ? &slot->chip()->shown : &nobody; };
  Shown& one = *shownIn(params.slot1);
  Shown& other = *shownIn(params.slot2);
  const Vector3 end1 = params.slot1->localPositionOfCenter(), end2 = params.slot2->localPositionOfCenter();
  co_await TimedPart(settings.duration, [&](float t) {
    const float way = t < 1 ? Eased(settings.moveCurve, t) : 1;
    one.localPosition = LerpUnclamped(end2, end1, way);
    other.localPosition = LerpUnclamped(end1, end2, way);
  });
}

}  // namespace QvMatch3
