// How the cells of a board are drawn as text, in levels, logs and tests:
//
//   "_  R  Gi2"      a row from left to right, the top row first, its cells parted by blanks
//   "*  *  .  "      each cell is one sign or several: here a green piece under two layers of ice
//
// The signs are explained where levels are written, in content/levels/signs.json; a level may add its own.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

// A level of the size and with the cells that the rows draw. Mistakes are logged.
LevelDefinition LevelFromRows(const std::vector<std::string>& rows);

// The rows that draw the cells of a level, its columns one below the other.
std::vector<std::string> RowsOfLevel(const LevelDefinition& level);

// A level as its file tells it, and the file as people would write it.
LevelDefinition LevelFromText(std::string_view text, const std::string& file);
std::string TextOfLevel(const LevelDefinition& level);

// The level in content/levels/NAME.json; none when there is no such file. It is called NAME unless it says
// otherwise.
std::optional<LevelDefinition> ReadLevel(const std::string& name);

}  // namespace QvMatch3
