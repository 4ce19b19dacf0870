// Tells what would keep a level from being played to its end.
#pragma once

#include <string>
#include <vector>

#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

// One line for each mistake; none for a level that can be played.
std::vector<std::string> CheckLevel(const LevelDefinition& level);

}  // namespace QvMatch3
