// A level as its file tells it: the fields of LevelDefinition that differ from the usual, and rows that draw
// its cells (LevelGrid.h).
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
// Places are counted as the rows show them, [column, row] from the top left, and sizes are width and height.
// The level is called like its file.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

// None when anything in the text is wrong; the log then says what, and where in the file.
std::optional<LevelDefinition> LevelFromText(std::string_view text, const std::string& file);

// The text for a level's file. What a person has written there before stays as it is, wherever the level
// still says the same.
std::string TextOfLevel(const LevelDefinition& level, std::string_view before = {});

}  // namespace QvMatch3
