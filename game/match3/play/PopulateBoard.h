// Chooses colours for a board so that nothing matches at first, but moves are possible.
//
// 1. Cells with no neighbour of a known colour take any colour. On an open board, that is every other cell.
// 2. Some triples of these cells get the same colour, so that a single swap makes a match.
// 3. The cells in between take a colour that completes no match.
//
// If there is no such triple, every line of three cells is searched for a place where a move can be built in.
// All of this works on a copy of the board that holds only what is needed for choosing colours. Random draws
// are made in a fixed order, so the same seed gives the same board.
#pragma once

#include <vector>

#include "game/match3/board/RandomProvider.h"
#include "game/match3/kinds/IntVector2.h"
#include "game/match3/kinds/ItemColor.h"

namespace QvMatch3 {

class Match3Game;
struct LevelDefinition;

class PopulateBoard {
 public:
  struct RepresentationSlot {
    IntVector2 position;
    ItemColor itemColor = ItemColor::Unknown;
    bool needsToBeGenerated = false;  // its colour is still to be chosen, or was chosen here
    bool isGenerated = false;         // its colour has been chosen
    bool isFormingColorMatchesSuspended = false;
    bool canMove = false;
    bool isOutOfPlayArea = false;
    bool wallLeft = false, wallRight = false, wallUp = false, wallDown = false;
    bool isPositionInEmptyNeighbourhoodAtStart = false;  // no neighbour had a colour yet

    bool canFormColorMatches() const {  // its colour is known
      return !isOutOfPlayArea && !isFormingColorMatchesSuspended && (!needsToBeGenerated || isGenerated);
    }
    bool IsBlocked(IntVector2 direction) const;
    bool IsBlockedTo(const RepresentationSlot& other) const;
  };

  struct BoardRepresentation {
    IntVector2 size;
    std::vector<RepresentationSlot> slots;  // row by row from the bottom

    void Init(const LevelDefinition& level);
    // Copies a running game. Pieces with a flower keep their colour, unless generateFlowerChips is set.
    void Init(const Match3Game& game, bool generateFlowerChips);

    RepresentationSlot* GetSlot(IntVector2 position);
  };

  struct Params {
    std::vector<ItemColor> availableColors;  // if empty, all pieces are red
    int maxPotentialMatches = 4;
    RandomProvider* randomProvider = nullptr;
  };

  BoardRepresentation board;  // of the last run

  bool RandomPopulate(const LevelDefinition& level, const Params& params);
  // Colours `board` as it is. Returns false if no move could be built in.
  bool RandomPopulate(const Params& params);

 private:
  using Cell = RepresentationSlot;

  // A move that can be built in: three cells that get the same colour. A swap then brings the last
  // one into line.
  struct Match {
    std::vector<Cell*> slots;
    Cell* movingSlot;  // the gap in the line, where the last one is moved to
    std::vector<ItemColor> availableColor;
  };

  Params params_;

  ItemColor RandomColor(const std::vector<ItemColor>& colors);
  void Paint(Cell& cell, ItemColor color);
  std::vector<ItemColor> ColorsWithoutMatch(IntVector2 position, const std::vector<ItemColor>& colors);
  void PaintWithoutMatch(Cell& cell);
  void AddSeeds(Cell& cell, IntVector2 along, std::vector<std::vector<Cell*>>& seeds);

  bool BuildMatches();
  void FindBuildable(IntVector2 start, IntVector2 step, std::vector<Match>& found);
  bool TryBuild(const Match& match);
};

}  // namespace QvMatch3
