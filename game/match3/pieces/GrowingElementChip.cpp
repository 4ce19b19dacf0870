#include "game/match3/pieces/GrowingElementChip.h"

#include "game/match3/actions/CarryActions.h"
#include "game/match3/actions/CollectPointsAction.h"
#include "game/match3/board/Match3Board.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

constexpr int levelsToBloom = 3;
constexpr size_t mostFlowers = 3;

bool GrowingElementChip::IsCompatibleWithPickupGoal(const ChipTypeDef& what) const {
  return what.chipType == ChipType::GrowingElementPiece;
}

SlotDestroyResolution GrowingElementChip::OnDestroySlotComponent(SlotDestroyParams& destroyParams) {
  if (destroyParams.isFromTap) return {.isDestroyed = true, .stopPropagation = true};
  UpdateLevel(destroyParams);
  return {.isDestroyed = true, .stopPropagation = true, .isNeigbourDestroySuspendedForThisChipOnly = true};
}

SlotDestroyResolution GrowingElementChip::OnDestroyNeighbourSlotComponent(Slot&,
                                                                          SlotDestroyParams& destroyParams) {
  if (destroyParams.isSparingNeighbours()) return {};
  UpdateLevel(destroyParams);
  return {.isDestroyed = true, .stopPropagation = true};
}

void GrowingElementChip::UpdateLevel(SlotDestroyParams& destroyParams) {
  Slot& at = *lastConnectedSlot;
  if (++currentLevel == levelsToBloom) {
    at.game->Play(SFXType::GrowingElementFinish);
    CreateFlowers();
    currentLevel = 0;
  } else {
    at.game->Play(SFXType::GrowingElementGrowFlower, currentLevel - 1);
  }
  CollectPointsAction::OnBlockerDestroy(at, destroyParams);
  at.Wobble(&at.board->tuning.chipWobbleSettings);
}

void GrowingElementChip::CreateFlowers() {
  Slot& at = *lastConnectedSlot;
  std::vector<Slot*> receivers = ShuffledReceivers(true);
  for (Slot* empty : ShuffledReceivers(false)) receivers.push_back(empty);
  receivers.resize(std::min(receivers.size(), mostFlowers));

  // Only the number of flowers and their colours are decided here. Each chooses its target when it sets off.
  const std::vector<Vector3>& places = at.board->tuning.growingElementPotSettings.flowerPlaces;
  for (size_t i = 0; const Slot* receiver : receivers) {
    ItemColor color = at.board->RandomColor();
    if (const Chip* chip = receiver->chip()) color = chip->itemColor;
    const Vector3 place = i < places.size() ? places[i++] : Vector3(0);
    at.game->Start<AnimateGrowingElementOnChip>({.itemColor = isGeneratingSpecificColor() ? itemColor : color,
                                                 .localPositionStart = shown.localPosition + place,
                                                 .growingElement = this});
  }
}

Slot* GrowingElementChip::RandomDesiredSlot() const {
  for (bool withChip : {true, false}) {
    std::vector<Slot*> receivers = ShuffledReceivers(withChip);
    if (!receivers.empty()) return receivers.front();
  }
  return nullptr;
}

std::vector<Slot*> GrowingElementChip::ShuffledReceivers(bool withChip) const {
  Match3Board& board = *lastConnectedSlot->board;
  std::vector<Slot*> receivers;
  for (Slot* slot : board.sortedSlotsUpdateList) {
    if (slot->CanAttachGrowingElement() && (slot->chip() != nullptr) == withChip) receivers.push_back(slot);
  }
  Shuffle(receivers, *board.randomProvider);
  return receivers;
}

}  // namespace QvMatch3
