#include "game/match3/actions/CarryActions.h"

#include "game/match3/actions/PlacePowerupAction.h"
#include "game/match3/actions/TimedPart.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {
namespace {

Steps ScaleUp(Shown& shown, const CarrySettings& settings) {
  const Vector3 start(settings.startScale, settings.startScale, 1);
  const Vector3 end(settings.scaleUpScale, settings.scaleUpScale, 1);
  co_await TimedPart(settings.scaleUpDuration, [&](float t) {
    shown.localScale = LerpUnclamped(start, end, Eased(settings.scaleUpCurve, t));
  });
}

Steps Travel(Shown& shown, const CarrySettings& settings, Vector3 end) {
  const Vector3 start = shown.localPosition;
  shown.sorting = settings.sortingLayerFly;
  co_await TimedPart(settings.travelDuration, [&](float t) {
    shown.localPosition = LerpUnclamped(start, end, Eased(settings.travelCurve, t));
  });
}

Lock& HoldAll(LockContainer& locks, Slot* slot) {
  Lock& lock = locks.NewLock();
  lock.SuspendAllButArrivals();
  lock.LockSlot(slot);
  return lock;
}

}  // namespace

// Powerups from a hat.

AnimateCarryPiece::AnimateCarryPiece(Match3Game& game, const Params& params)
    : SteppedAction(game), params(params), slotLock_(HoldAll(lockContainer, params.destinationSlot)) {}

Steps AnimateCarryPiece::Run() {
  const AnimateCarryPieceSettings& settings = tuning.animateCarryPieceSettings;
  const Vector3 origin = game.LocalPositionOfCenter(params.originPosition);
  const Vector3 start = origin + params.offsetAtStart;
  const Vector3 above = origin + Vector3(0, settings.distanceWithMagicHat, 0);
  Shown& shown = game.pieces.Show({PieceType::PowerupChip, params.chipType}, start);
  shown.sorting = settings.sortingLayer;
  auto rise = [&](float t) {
    shown.localPosition = LerpUnclamped(start, above, Eased(settings.bombCurve, t));
  };
  co_await Together({ScaleUp(shown, settings), TimedPart(settings.bombDuration, rise)});
  co_await Travel(shown, settings, params.destinationSlot->localPositionOfCenter());

  slotLock_.UnlockAll();
  game.Start<PlacePowerupAction>({.powerup = params.chipType,
                                  .slotWhereToPlacePowerup = params.destinationSlot,
                                  .internalAnimation = true});
  game.Play(SFXType::CreatePowerup);
  game.pieces.Hide(&shown);
}

// Flowers.

AnimateGrowingElementOnChip::AnimateGrowingElementOnChip(Match3Game& game, const Params& params)
    : SteppedAction(game), params(params), slotLock_(HoldAll(lockContainer, params.destinationSlot)) {}

Steps AnimateGrowingElementOnChip::Run() {
  const CarrySettings& settings = tuning.animateGrowingElementOnChipSettings;
  Shown& shown =
      game.pieces.Show({PieceType::Chip, ChipType::GrowingElementPiece}, params.localPositionStart);
  shown.sorting = settings.sortingLayer;
  co_await ScaleUp(shown, settings);

  Slot* destination = params.destinationSlot;
  if (!destination) destination = params.growingElement->RandomDesiredSlot();
  if (!destination) {
    game.pieces.Hide(&shown);
    co_return;
  }
  slotLock_.LockSlot(destination);
  co_await Travel(shown, settings, destination->localPositionOfCenter());

  slotLock_.UnlockAll();
  if (destination->chip()) destination->chip()->RemoveFromGame();
  Chip* chip = game.pieces.CreateChipInSlot(*destination, ChipType::Chip, params.itemColor);
  chip->AttachGrowingElement(shown);
}

}  // namespace QvMatch3
