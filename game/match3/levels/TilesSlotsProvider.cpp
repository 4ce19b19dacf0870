#include "game/match3/levels/TilesSlotsProvider.h"

#include <algorithm>

namespace QvMatch3 {

Vector2 LevelDefinitionTilesSlotsProvider::StartPosition(float slotSize) const {
  return CornerOfGrid({level_->size.width, level_->size.height}, slotSize);
}

TilesSlotsProvider::Slot LevelDefinitionTilesSlotsProvider::GetSlot(IntVector2 position) const {
  auto* cell = level_->GetSlot(position);
  return {position, cell && IsOccupied(*cell)};
}

const std::vector<TilesSlotsProvider::Slot>& LevelDefinitionTilesSlotsProvider::GetAllSlots() {
  allSlots_.clear();
  for (auto& cell : level_->boardSlots()) allSlots_.push_back({cell.position, IsOccupied(cell)});
  return allSlots_;
}

Vector2 ListSlotsProvider::StartPosition(float slotSize) const {
  return CornerOfGrid(boardSize_, slotSize);
}

TilesSlotsProvider::Slot ListSlotsProvider::GetSlot(IntVector2 position) const {
  auto* slot = Find(position);
  return slot ? *slot : Slot{position};
}

const TilesSlotsProvider::Slot* ListSlotsProvider::Find(IntVector2 position) const {
  auto found = std::ranges::find(allSlots_, position, &Slot::position);
  return found == allSlots_.end() ? nullptr : &*found;
}

}  // namespace QvMatch3
