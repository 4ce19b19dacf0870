#include "game/match3/actions/SwapActions.h"

#include <algorithm>

#include "game/match3/actions/DiscoBallActions.h"
#include "game/match3/actions/DoubleDiscoBallAction.h"
#include "game/match3/actions/ExplosionActions.h"
#include "game/match3/actions/RocketActions.h"
#include "game/match3/actions/SeekingMissileActions.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/LightSlotComponent.h"
#include "game/match3/tuning/Eased.h"
#include "game/match3/tuning/Reaches.h"

namespace QvMatch3 {

// The two pieces.

void PowerupList::Add(Chip* chip) {
  if (!chip) return;
  if (chip->isPowerup()) powerupList.push_back(chip);
  if (chip->canFormColorMatches()) coloredChips.push_back(chip);
}

int PowerupList::CountChipType(ChipType type) const {
  return static_cast<int>(std::ranges::count(powerupList, type, &Chip::chipType));
}

Chip* PowerupList::PowerupOfType(ChipType type) const {
  auto found = std::ranges::find(powerupList, type, &Chip::chipType);
  return found == powerupList.end() ? nullptr : *found;
}

Chip* PowerupList::OtherPowerup(ChipType type) const {
  auto found = std::ranges::find_if(powerupList, [&](Chip* chip) { return chip->chipType != type; });
  return found == powerupList.end() ? nullptr : *found;
}

// The swap.

SwapToMatchAction::SwapToMatchAction(Match3Game& game, const Params& params)
    : SteppedAction(game),
      params(params),
      slot1_(*params.slot1),
      slot2_(*params.slot2),
      slotLock_(lockContainer.NewLock()) {
  slotLock_.isChipGravitySuspended = slotLock_.isSlotGravitySuspended = true;
  slotLock_.isDestroySuspended = slotLock_.isSlotMatchingSuspended = true;
  slotLock_.LockSlots({&slot1_, &slot2_});
}

Steps SwapToMatchAction::Run() {
  const SwitchSlotsArguments& request = params.switchSlotsArgument;
  if (request.affectorExport->hasActions()) {  // the preview has prepared the effect
    slotLock_.UnlockAll();
    game.OnUserMadeMove();
    request.affectorExport->ExecuteActions();
    co_return;
  }

  Chip* chip1 = slot1_.chip();
  Chip* chip2 = slot2_.chip();
  slot1_.light()->AddLight(tuning.swapToMatchActionSettings.slot1LightIntensity);
  slot2_.light()->AddLight(tuning.swapToMatchActionSettings.slot2LightIntensity);
  PowerupList pieces;
  pieces.Add(chip1);
  pieces.Add(chip2);
  if (pieces.isMixingPowerups()) {
    co_await DoSwapToMixPowerups(pieces);
    co_return;
  }

  if (!request.isAlreadySwitched) {
    if (!request.instant) co_await Move(chip1, slot2_.position, chip2, slot1_.position);
    Slot::SwitchChips(&slot1_, &slot2_, request.instant);
  }
  slotLock_.UnlockAll();  // so that they can match

  Matches& matches = board.findMatchesOutside.FindAllMatches();
  std::vector<Slot*> slotsInMatch;
  for (const Slot* slot : {&slot1_, &slot2_}) {
    Island* island = matches.GetIsland(slot->position);
    if (!island) continue;
    island->isFromSwap = true;
    for (Slot* matched : island->allSlots()) AddOnce(slotsInMatch, matched);
  }
  const bool hasMatch = !slotsInMatch.empty();
  const bool isActivating = hasMatch || pieces.isActivatingPowerup();
  SwapParams& swapParams = NewSwapParams();
  if (isActivating) {
    AddOnce(slotsInMatch, &slot1_);
    AddOnce(slotsInMatch, &slot2_);
    if (request.instant) {
      pieces.isMixingDiscoBallWithColorElement() ? KeepWhereSeen() : ComeToRest(slotsInMatch);
    }
    game.OnUserMadeMove();
  }
  if (hasMatch) game.ProcessMatches(matches, &swapParams);

  std::vector<LightingBolt*> bolts = request.bolts;
  if (pieces.isMixingDiscoBallWithColorElement()) {
    Chip* disco = pieces.PowerupOfType(ChipType::DiscoBall);
    game.Start<DiscoBallDestroyAction>(DiscoParams{.originSlot = disco->lastConnectedSlot,
                                                   .originBomb = disco,
                                                   .itemColor = pieces.coloredChips.front()->itemColor,
                                                   .isInstant = request.instant,
                                                   .bolts = std::exchange(bolts, {}),
                                                   .affectorDuration = request.affectorDuration});
  } else if (pieces.isContainingSingleActivateablePowerup()) {
    auto& destroyParams = *board.arena.NewUntilRest<SlotDestroyParams>();
    destroyParams.isFromSwap = true;
    destroyParams.swapParams = &swapParams;
    pieces.powerupList.front()->lastConnectedSlot->OnDestroySlot(destroyParams);
  } else if (!isActivating && !request.isAlreadySwitched) {
    slotLock_.LockSlots({&slot1_, &slot2_});
    Slot::SwitchChips(&slot1_, &slot2_, request.instant);
    if (!request.instant) co_await Move(chip1, slot1_.position, chip2, slot2_.position);
  }
  for (LightingBolt* bolt : bolts) game.RemoveFromGame(bolt);
}

SwapParams& SwapToMatchAction::NewSwapParams() const {
  auto& made = *board.arena.NewUntilRest<SwapParams>();
  made = {slot1_.position, slot2_.position, params.switchSlotsArgument.affectorExport};
  return made;
}

// Combines two powerups: the first slides onto the second, where their common effect starts.
Steps SwapToMatchAction::DoSwapToMixPowerups(PowerupList powerups) {
  const bool hasCarpet = slot1_.canCarpetSpreadFromHere() || slot2_.canCarpetSpreadFromHere();
  if (params.switchSlotsArgument.instant) {
    KeepWhereSeen();  // most of them vanish at once
  } else {
    co_await Move(slot1_.chip(), slot2_.position, slot2_.chip(), slot2_.position);
  }
  game.CreateParticles(slot2_.localPositionOfCenter(), {PositionType::BombCombine});
  slotLock_.UnlockAll();  // the effect may hit both slots as it begins
  StartMixedEffect(powerups, hasCarpet, NewSwapParams());
  game.OnUserMadeMove();
}

void SwapToMatchAction::StartMixedEffect(const PowerupList& powerups, bool hasCarpet,
                                         SwapParams& swapParams) {
  auto removeBoth = [&] {
    for (Chip* chip : powerups.powerupList) chip->RemoveFromGame();
  };

  switch (CombineTypeOf(slot1_.chip(), slot2_.chip())) {
    case CombineType::DoubleSeekingMissle:
      removeBoth();
      game.Start<ComboSeekingMissileAction>({.startSlot = &slot2_, .isHavingCarpet = hasCarpet});
      return;

    case CombineType::RocketSeekingMissle:
    case CombineType::BombSeekingMissle: {
      const ChipType carried = powerups.OtherPowerup(ChipType::SeekingMissle)->chipType;
      removeBoth();
      game.Start<SeekingMissileAction>({.startSlot = &slot2_,
                                        .otherChipType = carried,
                                        .isHavingCarpet = hasCarpet,
                                        .doCrossExplosion = true});
      return;
    }

    case CombineType::RocketBomb:
      game.Start<FlyCrossRocketAction>({.originPosition = slot2_.position,
                                        .rows = 2 * Reaches::rocketWithBomb + 1,
                                        .columns = 2 * Reaches::rocketWithBomb + 1,
                                        .prelockAll = true,
                                        .useDelayBetweenRowsAndColumns = true,
                                        .isHavingCarpet = hasCarpet,
                                        .bombChips = powerups.powerupList,
                                        .affectorExport = swapParams.affectorExport});
      return;

    case CombineType::DoubleRocket:
      game.Start<FlyCrossRocketAction>({.originPosition = slot2_.position,
                                        .rows = 2 * Reaches::doubleRocket + 1,
                                        .columns = 2 * Reaches::doubleRocket + 1,
                                        .prelockAll = true,
                                        .isHavingCarpet = hasCarpet,
                                        .bombChips = powerups.powerupList});
      return;

    case CombineType::DoubleBomb:
      removeBoth();
      game.Start<ExplosionAction>({.position = slot2_.position, .reach = Reaches::doubleBomb});
      return;

    case CombineType::DoubleDiscoBall:
      game.Start<DoubleDiscoBallAction>(
          {.slot = &slot2_, .discoBalls = powerups.powerupList, .isHavingCarpet = hasCarpet});
      return;

    case CombineType::DiscoBallSeekingMissle:
    case CombineType::DiscoBallRocket:
    case CombineType::DiscoBallBomb: {
      Chip* disco = powerups.PowerupOfType(ChipType::DiscoBall);
      Chip* other = powerups.OtherPowerup(ChipType::DiscoBall);
      game.Start<DiscoBallDestroyAction>(DiscoParams{.originSlot = disco->lastConnectedSlot,
                                                     .originBomb = disco,
                                                     .itemColor = game.BestItemColorForDiscoBomb(true),
                                                     .replaceWithBombs = true,
                                                     .bombType = other->chipType,
                                                     .otherBomb = other,
                                                     .isHavingCarpet = hasCarpet});
      return;
    }

    case CombineType::DiscoBallColor:
    case CombineType::Unknown:
      return;  // not two powerups
  }
}

// The animation.

Steps SwapToMatchAction::Move(Chip* chip1, IntVector2 to1, Chip* chip2, IntVector2 to2) {
  for (Chip* chip : {chip1, chip2}) {
    if (chip) chip->shown.brightness = tuning.swapChipsActionSettings.brightness;
  }
  co_await Together({MoveOne(chip1, to1), MoveOne(chip2, to2)});
  for (Chip* chip : {chip1, chip2}) {
    if (chip) chip->shown.brightness = 1;
  }
}

// Takes the same time if there is no piece.
Steps SwapToMatchAction::MoveOne(Chip* chip, IntVector2 to) {
  const SwapChipsActionSettings& settings = tuning.swapChipsActionSettings;
  const Vector3 start = chip ? chip->shown.localPosition : Vector3(0);
  const Vector3 end = board.LocalPositionOfCenter(to);
  for (float time = 0; time < settings.duration; time += co_await NextFrame{}) {
    if (!chip) continue;
    chip->shown.localPosition =
        LerpUnclamped(start, end, Eased(settings.moveCurve, InverseLerp(0, settings.duration, time)));
  }
  if (chip) chip->shown.localPosition = end;
}

// Ends the displacement that the preview caused.
void SwapToMatchAction::ComeToRest(const std::vector<Slot*>& slots) {
  for (Slot* slot : slots) {
    slot->ResetOffsets();
    if (slot->chip()) slot->chip()->shown.slotOffsetPosition = Vector3(0);
  }
}

// Keeps the pieces where the preview left them, so that they don't jump back to their cells
// before they go off.
void SwapToMatchAction::KeepWhereSeen() {
  for (Slot* slot : {&slot1_, &slot2_}) {
    if (!slot->chip()) continue;
    Shown& shown = slot->chip()->shown;
    shown.localPosition += std::exchange(shown.slotOffsetPosition, Vector3(0));
  }
}

}  // namespace QvMatch3
