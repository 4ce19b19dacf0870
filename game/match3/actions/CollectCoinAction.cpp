#include "game/match3/actions/CollectCoinAction.h"

#include "game/match3/actions/TimedPart.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {

CollectCoinAction::CollectCoinAction(Match3Game& game, const Params& params)
    : SteppedAction(game), params(params), globalLock_(lockContainer.NewLock()) {
  globalLock_.isSlotGravitySuspended = globalLock_.isChipGeneratorSuspended = true;
  globalLock_.LockSlot(params.chipSlot);
}

void CollectCoinAction::OnUpdate(float deltaTime) {
  SteppedAction::OnUpdate(deltaTime);
  lockedTime_ += deltaTime;
  if (lockedTime_ > tuning.collectGoalSettings.timeToLockSlot) globalLock_.UnlockAll();
}

Steps CollectCoinAction::Run() {
  const CollectGoalSettings& settings = tuning.collectGoalSettings;
  Shown& shown = game.pieces.Show({.pieceType = PieceType::Coin}, params.chipSlot->localPositionOfCenter());
  shown.sorting = settings.sortingLayer;
  game.Play(SFXType::CoinCollectStart);

  if (params.delay > 0) co_await Seconds{params.delay};
  const Vector3 endScale(settings.scaleUpScale, settings.scaleUpScale, 1);
  co_await TimedPart(settings.scaleUpDuration, [&](float t) {
    shown.localScale = LerpUnclamped(Vector3(1), endScale, Eased(settings.scaleUpCurve, t));
  });

  shown.sorting = settings.sortingLayerFly;
  shown.target = Shown::Target::Coins;
  const Vector3 start = shown.localPosition, end = game.PanelPosition();
  co_await TimedPart(settings.travelDuration, [&](float t) {
    shown.towardsTarget = Eased(settings.travelCurve, t);
    shown.localPosition = LerpUnclamped(start, end, shown.towardsTarget);
  });
  game.Play(SFXType::CoinCollect);
  game.pieces.Hide(&shown);
  game.OnCollectCoin();
}

}  // namespace QvMatch3
