// What lies on a board now, drawn in the signs of levels (LevelGrid.h), for logs and tests:
//
//   "R  G  _ "
//   "Bi2 .  R "
//
// Only contents are drawn: pieces, blockers, walls and carpet, but not where pieces come from and where they
// fall. LevelFromRows reads it.
#pragma once

#include <string>
#include <vector>

namespace QvMatch3 {

class Match3Board;

std::vector<std::string> RowsOfBoard(const Match3Board& board);

}  // namespace QvMatch3
