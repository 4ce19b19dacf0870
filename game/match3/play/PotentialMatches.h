// Finds all moves: swaps of two neighbours that make a match, and what the match would create.
//
// The search works on a copy of the board with one plain record for each cell. It looks at windows: three
// cells in a row or in a column, and squares. A window that lacks one piece, with a fitting piece next to the
// gap, is a move. Windows that are completed by the same swap form one move, and together decide which
// powerup it creates.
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

    bool HasCarpet(const Match3Game& game) const;  // one of its pieces lies on carpet that can spread
  };

  // One move: the piece at swipeSlot moves to the missing cell.
  struct CompoundSlotsSet {
    Few<const SlotsSet*, 6> slotsSets;  // all that the move completes, up to three in a row and in a column
    IntVector2 swipeSlot;

    IntVector2 positionOfSlotMissingForMatch() const {
      return slotsSets.front()->positionOfSlotMissingForMatch;
    }
    int CountOfType(ConnectionType type) const;
    MatchType matchType() const;
    ChipType createdPowerup() const;  // RandomChip if it creates none
    bool HasCarpet(const Match3Game& game) const;

    // Needs the goals' slot data, filled in the same step.
    ActionScore GetActionScore(const Match3Game& game) const;
  };

  // Valid until a search finds that the board has changed.
  const std::vector<CompoundSlotsSet*>& matchesList() const { return matchesList_; }
  int MatchesCount() const { return static_cast<int>(matchesList_.size()); }

  PotentialMatches() = default;
  PotentialMatches(const PotentialMatches&) = delete;

  void FindPotentialMatches(const Match3Game& game);

  // Both refill the same list.
  const std::vector<CompoundSlotsSet*>& FilterForType(MatchType type);
  const std::vector<CompoundSlotsSet*>& FilterForTypeCompleatingGoals(const Match3Game& game);

 private:
  // What the search knows of a cell. The copy has empty cells around the board, so that every cell
  // has neighbours.
  struct Cell {
    int16_t color = noColor;  // of a piece that can match now
    bool canMove = false;
    std::array<bool, 4> isWalled{};  // by direction, in the order of `directions`

    bool operator==(const Cell&) const = default;
  };
  static constexpr int16_t noColor = -1;

  std::vector<Cell> cells_, cellsBefore_;
  int rowLength_ = 0;            // with one empty cell between rows
  std::vector<char> isInMatch_;  // cells of matches that exist already, as found so far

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
