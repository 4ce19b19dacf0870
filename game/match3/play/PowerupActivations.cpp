#include "game/match3/play/PowerupActivations.h"

#include <algorithm>

#include "game/match3/pieces/Chip.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {
namespace {

bool IsPowerup(const Slot& slot) {
  return slot.chip() && slot.chip()->isPowerup();
}

bool IsValidPowerupInSlot(const Slot& slot) {  // disco balls are only ever combined
  return IsPowerup(slot) && slot.chip()->chipType != ChipType::DiscoBall && !slot.isSlotSwapSuspended();
}

bool IsValidSpaceToSwapPowerup(const Slot& slot) {
  return !IsPowerup(slot) && !slot.isSlotSwapSuspended();
}

}  // namespace

void PowerupActivations::Fill(const Match3Game& game) {
  powerups.clear();
  for (Slot* slot : game.board.slots) {
    if (!slot || !IsValidPowerupInSlot(*slot)) continue;
    const ChipType type = slot->chip()->chipType;
    powerups.push_back({slot, type});
    for (Slot* neighbour : slot->neigbourSlots()) {
      if (IsValidSpaceToSwapPowerup(*neighbour) && !slot->isSwipeSuspendedTo(*neighbour))
        powerups.push_back({slot, type, neighbour});
    }
  }
}

const std::vector<PowerupActivations::PowerupActivation>& PowerupActivations::CreatePotentialActivations(
    ChipType chipType, Slot& slot) {
  potential_.clear();
  potential_.push_back({&slot, chipType});
  for (Slot* neighbour : slot.neigbourSlots()) {
    if (IsValidSpaceToSwapPowerup(*neighbour)) potential_.push_back({&slot, chipType, neighbour});
  }
  return potential_;
}

ActionScore PowerupActivations::PowerupActivation::GetActionScore(Match3Game& game) const {
  const Slot& centre = exchangeSlot ? *exchangeSlot : *powerupSlot;
  const std::vector<Slot*>& area = game.GetAreaOfEffect(powerupType, centre.position);
  const bool isHavingCarpet = std::ranges::any_of(area, &Slot::canCarpetSpreadFromHere);

  ActionScore score{.goalsCount = powerupType == ChipType::SeekingMissle};  // the goal that it then flies to
  for (Slot* slot : area) {
    score += slot == exchangeSlot
                 ? game.goals.ActionScoreForDestroyingSwitchingSlots(slot, powerupSlot, isHavingCarpet, false)
                 : game.goals.ActionScoreForDestroyingSlot(slot, isHavingCarpet, false);
  }
  return score;
}

}  // namespace QvMatch3
