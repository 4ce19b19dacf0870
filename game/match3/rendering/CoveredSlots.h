// The cells of a board that are covered by something, as found by the last Update.
#pragma once

#include "game/match3/board/Match3Board.h"
#include "game/match3/levels/TilesSlotsProvider.h"

namespace QvMatch3 {

class CoveredSlots final : public TilesSlotsProvider {
 public:
  int count() const { return static_cast<int>(allSlots_.size()); }

  // Asks isCovered for each cell. Returns whether the answers have changed since the last time; the first
  // time, whether any cell is covered.
  template <class Test>
  bool Update(const Match3Board& board, Test isCovered) {
    board_ = &board;
    now_.clear();
    for (int i = 0; i < board.size.x * board.size.y; ++i) {
      IntVector2 cell = board.PositionFromIndex(i);
      if (isCovered(cell)) now_.push_back({cell, true});
    }
    if (std::ranges::equal(now_, allSlots_, {}, &Slot::position, &Slot::position)) return false;
    std::swap(now_, allSlots_);
    isThere_.assign(static_cast<size_t>(board.size.x * board.size.y), false);
    for (const Slot& slot : allSlots_) isThere_[static_cast<size_t>(board.Index(slot.position))] = true;
    return true;
  }

  int MaxSlots() const override { return count(); }
  Vector2 StartPosition(float slotSize) const override { return CornerOfGrid(board_->size, slotSize); }
  Slot GetSlot(IntVector2 cell) const override {
    return {cell, board_->IsInBoard(cell) && isThere_[static_cast<size_t>(board_->Index(cell))]};
  }

 private:
  const Match3Board* board_ = nullptr;
  std::vector<Slot> now_;  // used during Update
  std::vector<bool> isThere_;
};

}  // namespace QvMatch3
