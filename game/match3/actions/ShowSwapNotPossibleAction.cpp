#include "game/match3/actions/ShowSwapNotPossibleAction.h"

#include "game/match3/actions/TimedPart.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {

ShowSwapNotPossibleAction::ShowSwapNotPossibleAction(Match3Game& game, const Params& params)
    : SteppedAction(game), params(params) {
  Lock& lock = lockContainer.NewLock();
  lock.isSlotGravitySuspended = lock.isSlotMatchingSuspended = true;
  lock.LockSlot(params.slot1);
}

Steps ShowSwapNotPossibleAction::Run() {
  const ShowSwapNotPossibleActionSettings& settings = tuning.showSwapNotPossibleActionSettings;
  Shown nobody;  // without a piece, the action takes the same time
  Shown& shown = params.slot1->chip() ? params.slot1->chip()->shown : nobody;
  const Vector3 start = params.slot1->localPositionOfCenter();
  const Vector3 way = (params.positionToMoveSlot1 - params.slot1->position).ToVector3();
  const Vector3 end = start + (way == Vector3(0) ? way : glm::normalize(way) * settings.moveDistance);

  shown.brightness = settings.brightness;
  co_await TimedPart(settings.duration, [&](float t) {
    shown.localPosition = LerpUnclamped(start, end, Eased(settings.moveCurve, t));
  });
  Slot* target = game.GetSlot(params.positionToMoveSlot1);
  if (params.wobble && target) target->Wobble(&tuning.chipWobbleSettings);
  co_await TimedPart(settings.duration, [&](float t) {
    shown.localPosition = LerpUnclamped(end, start, Eased(settings.moveOutCurve, t));
  });
  shown.brightness = 1;
}

}  // namespace QvMatch3
