#include "game/match3/board/ExtraFallingChips.h"

#include <algorithm>

#include "game/match3/board/Match3Board.h"
#include "game/match3/pieces/Chip.h"

namespace QvMatch3 {

bool ExtraFallingChips::ShouldGenerateExtraFallingChip(const Slot& slot) const {
  int tag = slot.generatorSettings->chipTag;
  if (PickedUpChipsForTag(tag) <= GeneratedFallingChipsForTag(tag)) return false;
  if (createdList.size() >= setup.fallingElementsList.size()) return false;

  const ExtraFallingElement& rule = setup.fallingElementsList[createdList.size()];
  return slot.board->userMovesCount >= rule.minMovesBeforeActive &&
         slot.createdChips - LastSlotCreatedChipsNum(slot) >= rule.minCreatedChipsBeforeReactivate;
}

void ExtraFallingChips::OnExtraFallingChipGenerated(const Slot& slot) {
  createdList.push_back(
      {&slot, slot.board->userMovesCount, slot.createdChips, slot.generatorSettings->chipTag});
}

void ExtraFallingChips::OnFallingElementPickup(const Chip& chip) {
  pickedUpList.push_back(chip.chipTag);
}

int ExtraFallingChips::GeneratedFallingChipsForTag(int tag) const {
  return static_cast<int>(std::ranges::count(createdList, tag, &FallingChipCreation::chipTag));
}

int ExtraFallingChips::PickedUpChipsForTag(int tag) const {
  return static_cast<int>(std::ranges::count(pickedUpList, tag));
}

int ExtraFallingChips::LastSlotCreatedChipsNum(const Slot& slot) const {
  int last = -1;
  for (const FallingChipCreation& created : createdList) {
    if (created.slot == &slot) last = std::max(last, created.slotCreatedChipsNum);
  }
  return last;
}

}  // namespace QvMatch3
