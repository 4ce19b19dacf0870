// Finds mistakes that would keep a level from being played to its end. The level is checked as it is in
// memory, so an editor can check it in the middle of a change.
#pragma once

#include <string>
#include <vector>

#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class Match3Settings;

struct LevelMistake {
  std::string text;
  std::vector<IntVector2> cells;  // where the mistake is; empty if it has no particular place

  // The text and the cells, counted as in the level's file: [column, row] from the top left.
  std::string ToString(const LevelDefinition& level) const;
};

// Returns one entry for each mistake, and none if the level can be played. The tuning tells which pieces have
// pictures; if it is null, that isn't checked.
std::vector<LevelMistake> CheckLevel(LevelDefinition level, const Match3Settings* tuning);

}  // namespace QvMatch3
