// Every move that one swap of two neighbours would make a match with, and what the match would create.
//
// It looks at a copy of the board, one plain record a cell: at each window of three cells in a row and in a
// column, and at each square. A window that lacks one piece, with a fitting piece next to the gap, is a move;
// windows that the same swap completes are one move, and together decide which powerup it makes.
#pragma once

#include <vector>

#include "game/match3/kinds/ChipType.h"
#include "game/match3/kinds/Few.h"
#include "game/match3/kinds/IntVector2.h"
#include "game/match3/kinds/ItemColor.h"
#include "game/match3/play/ActionScore.h"

namespace QvMatch3 {

class Match3Board;
class Match3Game;

class PotentialMatches {
 public:
  enum class ConnectionType { Vertical, Horizontal, Square };
  enum class MatchType { Match, DiscoBall, Bomb, Rocket, SeekingMissle, CompleatingGoals };

  // One window.
  struct SlotsSet {
    Few<IntVector2, 3> sameColorSlots;
    Few<IntVector2, 4> slotsThatCanSwipeToMatch;
    IntVector2 positionOfSlotMissingForMatch;
    bool isMissingSlotColored = false;  // a piece of another colour lies there
    ItemColor itemColor = ItemColor::Unknown;
    ConnectionType connectionType = ConnectionType::Vertical;

    bool HasCarpet(const Match3Game& game) const;  // some piece of it lies on carpet that can spread
  };

  // One move: the piece at swipeSlot goes to the missing cell.
  struct CompoundSlotsSet {
    Few<const SlotsSet*, 6> slotsSets;  // all that the move completes: three in a row, three in a column
    IntVector2 swipeSlot;

    IntVector2 positionOfSlotMissingForMatch() const {
      return slotsSets.front()->positionOfSlotMissingForMatch;
    }
    int CountOfType(ConnectionType type) const;
    MatchType matchType() const;
    ChipType createdPowerup() const;  // RandomChip for none
    bool HasCarpet(const Match3Game& game) const;

    // With the goals' slot data filled in the same step.
    ActionScore GetActionScore(const Match3Game& game) const;
  };

  // Valid until a search finds the board changed.
  const std::vector<CompoundSlotsSet*>& matchesList() const { return matchesList_; }
  int MatchesCount() const { return static_cast<int>(matchesList_.size()); }

  PotentialMatches() = default;
  PotentialMatches(const PotentialMatches&) = delete;

  void FindPotentialMatches(const Match3Game& game);

  // The same list each time.
  const std::vector<CompoundSlotsSet*>& FilterForType(MatchType type);
  const std::vector<CompoundSlotsSet*>& FilterForTypeCompleatingGoals(const Match3Game& game);

 private:
  // What the search knows of a cell. Those beside the board are there too, so that every cell has neighbours.
  struct Cell {
    int16_t color = noColor;  // of a piece that can match now
    bool canMove = false;
    std::array<bool, 4> isWalled{};  // by direction, as in the search for a fitting piece

    bool operator==(const Cell&) const = default;
  };
  static constexpr int16_t noColor = -1;

  std::vector<Cell> cells_, cellsBefore_;
  int rowLength_ = 0;            // with the cell beside the board
  std::vector<char> isInMatch_;  // that lies on the board already, as far as the search has come

  std::vector<SlotsSet> sets_;
  std::vector<CompoundSlotsSet> moves_;
  std::vector<CompoundSlotsSet*> matchesList_;
  std::vector<CompoundSlotsSet*> filteredList_;

  size_t CellAt(int x, int y) const { return static_cast<size_t>((y + 1) * rowLength_ + x); }
  IntVector2 PositionOf(size_t cell) const;

  void ReadCells(const Match3Board& board);
  template <size_t N>
  void TryWindow(const std::array<size_t, N>& window, ConnectionType type);
  void JoinSets();
};

}  // namespace QvMatch3
