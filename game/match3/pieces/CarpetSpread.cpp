#include "game/match3/pieces/CarpetSpread.h"

#include <algorithm>

#include "game/match3/board/Match3Board.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {

constexpr ChipTypeDef carpetKey{ChipType::Carpet, ItemColor::Unknown};

void CarpetSpread::Init(Match3Game& game, const LevelDefinition& level) {
  game_ = &game;
  const Match3Board& board = game.board;
  for (int i = 0; i < static_cast<int>(board.slots.size()); ++i)
    slots.push_back({board.PositionFromIndex(i)});

  // Cells without a slot are never hit, so a goal that counted them could never be reached.
  for (auto& cell : level.boardSlots()) {
    if (!cell.CanTakeCarpet(level) || !board.GetSlot(cell.position)) continue;
    SlotData& slot = slots[static_cast<size_t>(board.Index(cell.position))];
    slot.hasCarpet = cell.hasCarpet;
    slot.isCarpetPossible = !cell.hasCarpet;
    slotsWithCarpet += cell.hasCarpet;
  }
}

void CarpetSpread::AddToGoalsAtStart(Match3Game& game) const {
  if (!isCarpetPossible()) return;
  game.AddToGoalAtStart(carpetKey, static_cast<int>(std::ranges::count_if(slots, &SlotData::isFree)));
}

bool CarpetSpread::HasCarpet(IntVector2 position) const {
  return isCarpetPossible() && game_->board.IsInBoard(position) && At(position).hasCarpet;
}

bool CarpetSpread::IsPossibleToAddCarpet(IntVector2 position) const {
  return isCarpetPossible() && game_->board.IsInBoard(position) && At(position).isFree();
}

void CarpetSpread::AddCarpetFromGame(IntVector2 position) {
  if (!IsPossibleToAddCarpet(position)) return;
  slots[static_cast<size_t>(game_->board.Index(position))].hasCarpet = true;
  if (CollectItemsGoal* goal = game_->GetActiveGoal(carpetKey)) game_->OnPickupGoal(goal, nullptr);
}

const CarpetSpread::SlotData& CarpetSpread::At(IntVector2 position) const {
  return slots[static_cast<size_t>(game_->board.Index(position))];
}

}  // namespace QvMatch3
