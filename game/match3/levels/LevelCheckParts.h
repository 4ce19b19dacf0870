// The parts of the level check. Each has one subject and its own file; LevelCheck.cpp runs them.
#pragma once

#include "game/match3/levels/LevelCheck.h"
#include "game/match3/levels/LevelFlow.h"
#include "game/match3/levels/LevelSupply.h"

namespace QvMatch3 {

class LevelMistakes {
 public:
  std::vector<LevelMistake> list;

  template <class... Parts>
  void Add(std::vector<IntVector2> cells, const Parts&... parts) {
    list.push_back({Concat(parts...), std::move(cells)});
  }
};

struct LevelInCheck {
  const LevelDefinition& level;
  LevelMistakes& mistakes;
  const LevelFlow flow{level};
  const LevelSupply supply{level, flow};
};

// These two run first: if they find a mistake, the other checks can't run.
void CheckNumbers(LevelDefinition& level, LevelMistakes& mistakes);  // doesn't change the level
void CheckBelts(const LevelDefinition& level, LevelMistakes& mistakes);

void CheckWays(const LevelInCheck& check);       // portals, circles, cells that nothing falls into
void CheckPlaces(const LevelInCheck& check);     // things in places where they can't work
void CheckMoves(const LevelInCheck& check);      // whether any move is possible
void CheckTutorials(const LevelInCheck& check);  // moves that are shown to the player
void CheckGoals(const LevelInCheck& check);

}  // namespace QvMatch3
