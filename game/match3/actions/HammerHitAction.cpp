#include "game/match3/actions/HammerHitAction.h"

#include "game/match3/actions/RocketActions.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/pieces/CarpetSpread.h"
#include "game/match3/tuning/Reaches.h"

namespace QvMatch3 {

HammerHitAction::HammerHitAction(Match3Game& game, const Params& params)
    : SteppedAction(game), params(params) {
  for (const SlotComponent* component : params.targetSlot->components) {
    if (component->canBeHammered()) aimedAt_ = component;
  }
}

Steps HammerHitAction::Run() {
  const HammerHitActionSettings& settings = tuning.hammerHitSettings;
  const float strike = std::min(settings.timeWhenHammerHit, settings.duration);
  game.Play(SFXType::HammerStart);
  ++board.powerupAnimationsInProgress;  // the player can't move until it strikes
  Shown& hammer =
      game.pieces.Show({.pieceType = PieceType::HammerAnimation, .isPowerHammer = params.isPowerHammer},
                       params.targetSlot->localPositionOfCenter());

  float time = 0;
  for (; time < strike && IsOfUse(); time += co_await NextFrame{}) {
    const float swung = Eased(settings.swingCurve, InverseLerp(0, strike, time));
    hammer.localRotationOffset = LerpUnclamped(settings.swing.min, settings.swing.max, swung);
    hammer.alpha = InverseLerp(0, strike / 4, time);
  }
  if (IsOfUse()) {
    hammer.localRotationOffset = settings.swing.max;
    hammer.alpha = 1;
    Strike();
  } else {
    game.KeepHammer(params.isPowerHammer);
  }
  --board.powerupAnimationsInProgress;

  const float shown = hammer.alpha;
  for (time = std::max(time, strike); time < settings.duration; time += co_await NextFrame{}) {
    hammer.alpha = shown * (1 - InverseLerp(strike, settings.duration, time));
  }
  game.pieces.Hide(&hammer);
}

bool HammerHitAction::IsOfUse() const {
  const Slot& target = *params.targetSlot;
  const bool isThere = !aimedAt_ || aimedAt_->slot == &target;
  return game.CanHammer(params.isPowerHammer, target) && (isThere || params.isPowerHammer);
}

void HammerHitAction::Strike() {
  Slot& target = *params.targetSlot;
  if (params.isPowerHammer) {
    constexpr int lines = 1 + 2 * Reaches::powerHammer;
    game.Start<FlyCrossRocketAction>(
        {.originPosition = target.position, .rows = lines, .columns = lines, .prelockAll = true});
  } else {
    const bool isLayingCarpet = board.carpet->isCarpetPossible() && !target.isBlockingCarpetSpread();
    target.OnDestroySlot(*board.arena.NewUntilRest<SlotDestroyParams>(
        SlotDestroyParams{.isHavingCarpet = isLayingCarpet, .isNeigbourDestroySuspended = true}));
  }
  game.CreateParticles(target.localPositionOfCenter(),
                       {params.isPowerHammer ? PositionType::OnHammerPowerHit : PositionType::OnHammerHit});
  game.Play(params.isPowerHammer ? SFXType::PowerHammerHit : SFXType::HammerHit);
}

}  // namespace QvMatch3
