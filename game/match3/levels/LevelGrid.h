// How the cells of a board are drawn as text, in levels, logs and tests:
//
//   "_  R  Gi2"      a row from left to right, the top row first, its cells parted by blanks
//   "*  *  .  "      each cell is one sign or several: here a green piece under two layers of ice
//
// The signs are explained where levels are written, in content/levels/signs.json; a level may add its own.
#pragma once

#include <string>
#include <vector>

#include "game/match3/levels/LevelDefinition.h"
#include "game/match3/levels/LevelSigns.h"

namespace QvMatch3 {

// A level of the size and with the cells that the rows draw. Mistakes are logged.
LevelDefinition LevelFromRows(const std::vector<std::string>& rows);

// The rows that draw the cells of a level, its columns one below the other.
std::vector<std::string> RowsOfLevel(const LevelDefinition& level);

// The same for a level with signs of its own. Rows that have been written before, and still draw what there
// is, stay as they are.
void ReadRows(LevelDefinition& level, const std::vector<std::string>& rows, const LevelSigns& signs,
              FieldReader& reader);
std::vector<std::string> WriteRows(const LevelDefinition& level, LevelSigns& signs,
                                   const std::vector<std::string>& before = {});

}  // namespace QvMatch3
