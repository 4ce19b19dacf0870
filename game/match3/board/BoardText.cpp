#include "game/match3/board/BoardText.h"

#include "game/match3/board/Match3Board.h"
#include "game/match3/levels/LevelGrid.h"
#include "game/match3/pieces/CarpetSpread.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/ConveyorBeltBoardComponent.h"
#include "game/match3/pieces/GrowingElementChip.h"
#include "game/match3/pieces/LayeredBlockers.h"
#include "game/match3/pieces/MagicHat.h"
#include "game/match3/pieces/WallBlocker.h"

namespace QvMatch3 {
namespace {

using Cell = LevelDefinition::SlotDefinition;

template <class T>
const T* As(const SlotComponent& component) {
  return dynamic_cast<const T*>(&component);
}

// What a level would say to have the component there.
void Describe(const SlotComponent& component, Cell& cell) {
  if (auto* chip = As<Chip>(component)) {
    cell.chipType = chip->chipType;
    cell.itemColor = chip->itemColor;
    cell.itemLevel = chip->itemLevel;
  } else if (auto* wall = As<WallBlocker>(component)) {
    cell.wallSettings.up |= wall->blockDirection == IntVector2::up;
    cell.wallSettings.down |= wall->blockDirection == IntVector2::down;
    cell.wallSettings.left |= wall->blockDirection == IntVector2::left;
    cell.wallSettings.right |= wall->blockDirection == IntVector2::right;
  } else if (auto* ice = As<IceBlocker>(component)) {
    cell.iceLevel = ice->level;
  } else if (auto* rock = As<RockBlocker>(component)) {
    cell.chipType = rock->cancelsSnow ? ChipType::SnowRockBlocker : ChipType::RockBlocker;
    cell.itemLevel = rock->level - 1;
  } else if (auto* slate = As<SlotColorSlate>(component)) {
    cell.colorSlateLevel = slate->level;
  } else if (auto* basket = As<BasketBlocker>(component)) {
    cell.basketLevel = basket->level;
  } else if (auto* holder = As<NetMatchOrDestroyNextToLock>(component)) {
    using Type = NetMatchOrDestroyNextToLock::Type;
    (holder->type == Type::Net   ? cell.netLevel
     : holder->type == Type::Box ? cell.boxLevel
                                 : cell.chainLevel) = holder->level;
  } else if (As<SnowCover>(component)) {
    cell.snowCoverLevel = 1;
  } else if (As<BubblesPieceBlocker>(component)) {
    cell.hasBubbles = true;
  } else if (As<EmptyConveyorSpace>(component)) {
    cell.chipType = ChipType::EmptyConveyorSpace;
  } else if (auto* hat = As<MagicHatBomb>(component)) {
    cell.chipType = hat->chipType();
  } else if (As<MagicHat>(component)) {
    cell.chipType = ChipType::MagicHat;
  } else if (auto* pot = As<GrowingElementChip>(component)) {
    cell.chipType = ChipType::GrowingElement;
    cell.itemColor = pot->itemColor;
  }
}

}  // namespace

std::vector<std::string> RowsOfBoard(const Match3Board& board) {
  LevelDefinition level;
  level.size = {board.size.x, board.size.y};
  level.EnsureSizeAndInit();
  for (const Slot* slot : board.sortedSlotsUpdateList) {
    Cell& cell = *level.GetSlot(slot->position);
    cell.slotType = SlotType::PlayingSpace;
    cell.chipType = ChipType::EmptyChipSlot;
    cell.hasCarpet = slot->hasCarpet();
    for (const SlotComponent* component : slot->components) Describe(*component, cell);
  }
  return RowsOfLevel(level);
}

}  // namespace QvMatch3
