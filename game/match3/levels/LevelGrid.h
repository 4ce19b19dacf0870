// How the cells of a board are drawn as text, in levels, logs and tests:
//
//   "_  R  Gi2"      one row from left to right, the top row first; blanks separate the cells
//   "*  *  .  "      a cell is one or more signs: Gi2 is a green piece under two layers of ice
//
// The signs are defined in content/levels/signs.json. A level may add its own.
#pragma once

#include <string>
#include <vector>

#include "game/match3/levels/LevelDefinition.h"
#include "game/match3/levels/LevelSigns.h"

namespace QvMatch3 {

// Creates a level with the size and the cells that the rows draw. Mistakes are logged.
LevelDefinition LevelFromRows(const std::vector<std::string>& rows);

// Draws the cells of a level as rows with aligned columns.
std::vector<std::string> RowsOfLevel(const LevelDefinition& level);

// The same for a level with signs of its own. Rows from `before` that still draw the same cells are
// kept as they are.
void ReadRows(LevelDefinition& level, const std::vector<std::string>& rows, const LevelSigns& signs,
              FieldReader& reader);
std::vector<std::string> WriteRows(const LevelDefinition& level, LevelSigns& signs,
                                   const std::vector<std::string>& before = {});

}  // namespace QvMatch3
