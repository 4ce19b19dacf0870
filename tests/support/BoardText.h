// The current contents of a board, drawn in the signs of levels (LevelGrid.h):
//
//   "R  G  _ "
//   "Bi2 .  R "
//
// Only pieces, blockers, walls and carpet are drawn, not where pieces enter or in which direction they fall.
// LevelFromRows reads this text.
#pragma once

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

// Writes into the cell what a level file would say to place this component.
inline void Describe(const SlotComponent& component, LevelDefinition::SlotDefinition& cell) {
  if (auto* chip = dynamic_cast<const Chip*>(&component)) {
    cell.chipType = chip->chipType;
    cell.itemColor = chip->itemColor;
    cell.itemLevel = chip->itemLevel;
  } else if (auto* wall = dynamic_cast<const WallBlocker*>(&component)) {
    cell.wallSettings.up |= wall->blockDirection == IntVector2::up;
    cell.wallSettings.down |= wall->blockDirection == IntVector2::down;
    cell.wallSettings.left |= wall->blockDirection == IntVector2::left;
    cell.wallSettings.right |= wall->blockDirection == IntVector2::right;
  } else if (auto* ice = dynamic_cast<const IceBlocker*>(&component)) {
    cell.iceLevel = ice->level;
  } else if (auto* rock = dynamic_cast<const RockBlocker*>(&component)) {
    cell.chipType = rock->cancelsSnow ? ChipType::SnowRockBlocker : ChipType::RockBlocker;
    cell.itemLevel = rock->level - 1;
  } else if (auto* slate = dynamic_cast<const SlotColorSlate*>(&component)) {
    cell.colorSlateLevel = slate->level;
  } else if (auto* basket = dynamic_cast<const BasketBlocker*>(&component)) {
    cell.basketLevel = basket->level;
  } else if (auto* holder = dynamic_cast<const NetMatchOrDestroyNextToLock*>(&component)) {
    using Type = NetMatchOrDestroyNextToLock::Type;
    (holder->type == Type::Net   ? cell.netLevel
     : holder->type == Type::Box ? cell.boxLevel
                                 : cell.chainLevel) = holder->level;
  } else if (dynamic_cast<const SnowCover*>(&component)) {
    cell.snowCoverLevel = 1;
  } else if (dynamic_cast<const BubblesPieceBlocker*>(&component)) {
    cell.hasBubbles = true;
  } else if (dynamic_cast<const EmptyConveyorSpace*>(&component)) {
    cell.chipType = ChipType::EmptyConveyorSpace;
  } else if (auto* hat = dynamic_cast<const MagicHatBomb*>(&component)) {
    cell.chipType = hat->chipType();
  } else if (dynamic_cast<const MagicHat*>(&component)) {
    cell.chipType = ChipType::MagicHat;
  } else if (auto* pot = dynamic_cast<const GrowingElementChip*>(&component)) {
    cell.chipType = ChipType::GrowingElement;
    cell.itemColor = pot->itemColor;
  }
}

inline std::vector<std::string> RowsOfBoard(const Match3Board& board) {
  LevelDefinition level;
  level.size = {board.size.x, board.size.y};
  level.EnsureSizeAndInit();
  for (const Slot* slot : board.sortedSlotsUpdateList) {
    LevelDefinition::SlotDefinition& cell = *level.GetSlot(slot->position);
    cell.slotType = SlotType::PlayingSpace;
    cell.chipType = ChipType::EmptyChipSlot;
    cell.hasCarpet = slot->hasCarpet();
    for (const SlotComponent* component : slot->components) Describe(*component, cell);
  }
  return RowsOfLevel(level);
}

}  // namespace QvMatch3
