#include "game/match3/actions/CollectPointsAction.h"

#include <algorithm>

#include "game/match3/actions/TimedPart.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {
namespace {

const CollectPointsActionSettings& SettingsOf(const Match3Game& game) {
  return game.tuning.collectPointsActionSettings;
}

// Without a display there are no points at all.
bool IsEnabled(const Match3Game& game) {
  return SettingsOf(game).enabled && game.isHudEnabled();
}

}  // namespace

void CollectPointsAction::Params::SetCount(int desiredCount, int numMatches) {
  matchesCount = std::clamp(numMatches - 1, 0, 5);
  count = desiredCount * (matchesCount + 1);
}

// What earns points.

void CollectPointsAction::OnIslandDestroy(Match3Game& game, const DestroyMatchingIslandArguments& arguments) {
  if (!IsEnabled(game) || arguments.allSlots.empty()) return;
  const CollectPointsActionSettings& settings = SettingsOf(game);
  const bool isCreating = arguments.slotWherePowerupIsCreated;
  auto placeFor = [&](const Slot* slot) {  // above a new powerup, so as not to cover it
    constexpr float height = 0.5f;
    const bool isCovering = slot == arguments.slotWherePowerupIsCreated;
    return slot->localPositionOfCenter() + Vector3(0, isCovering ? height : 0, 0);
  };

  Params points{.count = settings.count};
  std::vector<const Slot*> slotsWithGoals;
  for (const Slot* slot : arguments.allSlots) {
    points.localPosition += slot->localPositionOfCenter() / static_cast<float>(arguments.allSlots.size());
    if (game.goals.FreshActionScoreForDestroyingSlot(*slot).goalsCount > 0) slotsWithGoals.push_back(slot);
    if (slot->chip()) points.itemColor = slot->chip()->itemColor;
  }
  for (const Slot* slot : slotsWithGoals) {
    points.localPosition = placeFor(slot);
    game.Start<CollectPointsAction>(points);
  }
  if (!slotsWithGoals.empty() || (isCreating && !settings.enableForPowerupCreate)) return;

  if (isCreating) points.localPosition = placeFor(arguments.slotWherePowerupIsCreated);
  const int each =
      isCreating ? settings.powerupCount * static_cast<int>(arguments.allSlots.size()) : settings.count;
  points.SetCount(each, game.board.currentMoveMatches());
  game.Start<CollectPointsAction>(points);
}

void CollectPointsAction::OnChipDestroy(Chip& chip, SlotDestroyParams& destroyParams) {
  Slot* slot = chip.lastConnectedSlot;
  if (!slot || !IsEnabled(*slot->game)) return;
  Match3Game& game = *slot->game;
  const CollectPointsActionSettings& settings = SettingsOf(game);
  const bool isForGoal = chip.isPartOfActiveGoal();
  if ((isForGoal && !settings.enableForGoals) ||
      (chip.isPowerup() && destroyParams.isFromSwapOrTap() && !settings.enableForPowerupBlow) ||
      (chip.chipType == ChipType::Chip && !destroyParams.isHitByBomb) || chip.isPickupElement())
    return;

  const ActionScore score = game.goals.FreshActionScoreForDestroyingSlot(*slot);
  const int goalsCount = score.goalsCount + isForGoal;
  if (goalsCount <= 0 && destroyParams.chipBlockersDestroyed <= 0 && !chip.isPowerup()) return;

  Params points{
      .count = settings.count, .localPosition = slot->localPositionOfCenter(), .itemColor = chip.itemColor};
  if (chip.isPowerup()) points.SetCount(settings.powerupCount, game.board.currentMoveMatches());
  if (score.obstaclesDestroyed > 0 || goalsCount > 0) points.SetCount(settings.count, 1);
  game.Start<CollectPointsAction>(points);
  ++destroyParams.scoreAdded;
}

void CollectPointsAction::OnBlockerDestroy(Slot& slot, SlotDestroyParams& destroyParams) {
  if (!IsEnabled(*slot.game) || destroyParams.scoreAdded > 0) return;
  slot.game->Start<CollectPointsAction>({.count = SettingsOf(*slot.game).blockerCount,
                                         .localPosition = slot.localPositionOfCenter(),
                                         .isBlocker = true,
                                         .itemColor = ItemColor::Uncolored});
  ++destroyParams.scoreAdded;
}

void CollectPointsAction::OnSlotDestroy(Slot& slot, SlotDestroyParams& destroyParams) {
  if (!IsEnabled(*slot.game) || destroyParams.scoreAdded > 0 || destroyParams.chipsDestroyed > 0 ||
      destroyParams.chipBlockersDestroyed == 0)
    return;
  slot.game->Start<CollectPointsAction>(
      {.count = SettingsOf(*slot.game).count, .localPosition = slot.localPositionOfCenter()});
  ++destroyParams.scoreAdded;
}

// The points themselves.

CollectPointsAction::CollectPointsAction(Match3Game& game, const Params& params)
    : SteppedAction(game), params(params) {}

Steps CollectPointsAction::Run() {
  const CollectPointsActionSettings& settings = SettingsOf(game);
  Shown& shown = game.pieces.Show({.pieceType = PieceType::PointsDisplay}, params.localPosition);
  shown.count = params.count;
  shown.color = settings.GetColor(params.itemColor);

  const float which =
      InverseLerp(0, static_cast<float>(settings.maxMatches), static_cast<float>(params.matchesCount));
  const float endScale =
      params.isBlocker ? settings.scaleToBlocker : Lerp(settings.scaleTo, settings.scaleToEnd, which);
  co_await TimedPart(settings.appearDuration, [&](float t) {
    shown.localScale = Vector3(LerpUnclamped(settings.scaleFrom, endScale, Eased(settings.scaleCurve, t)));
    shown.alpha = Lerp(settings.fadeFrom, settings.fadeTo, t);
  });
  game.OnScoreAdded(params.count);

  const Vector3 start = shown.localPosition;
  co_await TimedPart(settings.travelDuration, [&](float t) {
    shown.localPosition = start + settings.travelOffset * t;
    shown.alpha = Lerp(settings.fadeTo, settings.finalAlpha, Eased(settings.travelFadeCurve, t));
  });
  game.pieces.Hide(&shown);
}

}  // namespace QvMatch3
