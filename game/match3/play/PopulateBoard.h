// Chooses colours for a board: nothing matches by itself, and there are moves to make.
//
// 1. Cells that touch nothing whose colour is settled take any colour; on an open board that is every other
// one.
// 2. Some triples of them get one colour each, so that a single swap makes a match.
// 3. The cells between take a colour that completes no match.
//
// If there was no such triple, every line of three is tried for a move that can be built in. It works on a
// copy of the board that holds only what colouring needs, and all draws come in a fixed order: the same seed
// gives the same board.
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
    bool needsToBeGenerated = false;  // its colour is to be chosen
    bool isGenerated = false;         // and has been
    bool isFormingColorMatchesSuspended = false;
    bool canMove = false;
    bool isOutOfPlayArea = false;
    bool wallLeft = false, wallRight = false, wallUp = false, wallDown = false;
    bool isPositionInEmptyNeighbourhoodAtStart = false;  // it may take any colour

    bool canFormColorMatches() const {  // its colour is settled
      return !isOutOfPlayArea && !isFormingColorMatchesSuspended && (!needsToBeGenerated || isGenerated);
    }
    bool IsBlocked(IntVector2 direction) const;
    bool IsBlockedTo(const RepresentationSlot& other) const;
  };

  struct BoardRepresentation {
    IntVector2 size;
    std::vector<RepresentationSlot> slots;  // row by row from the bottom

    void Init(const LevelDefinition& level);
    // As the board is now. Pieces that carry a flower keep their colour unless they are to be generated, too.
    void Init(const Match3Game& game, bool generateFlowerChips);

    RepresentationSlot* GetSlot(IntVector2 position);
  };

  struct Params {
    std::vector<ItemColor> availableColors;  // one at least
    int maxPotentialMatches = 4;
    RandomProvider* randomProvider = nullptr;
  };

  BoardRepresentation board;  // of the last run

  bool RandomPopulate(const LevelDefinition& level, const Params& params);
  // On board as it is. False when no move could be built in at all.
  bool RandomPopulate(const Params& params);

 private:
  using Cell = RepresentationSlot;

  // A move that can be built in: three cells of one colour, one of which moves into the gap.
  struct Match {
    std::vector<Cell*> slots;
    Cell* movingSlot;  // in the gap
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
