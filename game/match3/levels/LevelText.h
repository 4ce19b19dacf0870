// The text format of a level: the fields of LevelDefinition that differ from their defaults, and rows that
// draw its cells (LevelGrid.h).
//
//   {
//     "description": "The first swap.",
//     "goals": {"movesCount": 20, "goals": [{"chipType": "Chip", "itemColor": "Red", "collectCount": 12}]},
//     "slots": [
//       "*+ *+ *+",
//       "*  *  * "
//     ]
//   }
//
// Positions are counted as in the rows, [column, row] from the top left. Sizes are width and height. A level
// has the name of its file.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

// Empty if anything in the text is wrong. The log then says what, and where in the file.
std::optional<LevelDefinition> LevelFromText(std::string_view text, const std::string& file);

// The text for a level's file. `before` is the file's present text. Its wording is kept wherever the level
// hasn't changed.
std::string TextOfLevel(const LevelDefinition& level, std::string_view before = {});

}  // namespace QvMatch3
