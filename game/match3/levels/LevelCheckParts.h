// The parts of the level check, each with a subject and a file of its own. LevelCheck.cpp runs them.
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

// These two come first: with such a mistake a level can't even be looked at more closely.
void CheckNumbers(LevelDefinition& level, LevelMistakes& mistakes);  // which it does not change
void CheckBelts(const LevelDefinition& level, LevelMistakes& mistakes);

void CheckWays(const LevelInCheck& check);       // of pieces: portals, circles, what nothing falls into
void CheckPlaces(const LevelInCheck& check);     // what stands where it can't work
void CheckMoves(const LevelInCheck& check);      // that there can be any
void CheckTutorials(const LevelInCheck& check);  // moves that are shown to the player
void CheckGoals(const LevelInCheck& check);

}  // namespace QvMatch3
