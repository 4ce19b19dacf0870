// Tells what would keep a level from being played to its end, of a level as it is in memory: from a file, or
// from an editor in the middle of its work.
#pragma once

#include <string>
#include <vector>

#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class Match3Settings;

struct LevelMistake {
  std::string text;
  std::vector<IntVector2> cells;  // where; none when it is nowhere in particular

  // With its places as people count them in the level's text: [column, row] from the top left.
  std::string ToString(const LevelDefinition& level) const;
};

// One for each mistake; none for a level that can be played. The tuning knows which pieces have pictures;
// without one that is not asked.
std::vector<LevelMistake> CheckLevel(LevelDefinition level, const Match3Settings* tuning);

}  // namespace QvMatch3
