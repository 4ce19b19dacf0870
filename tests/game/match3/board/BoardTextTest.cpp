// The text picture of a board, of boards as the game builds them.
#include "tests/game/match3/play/BuiltBoard.h"

namespace QvMatch3 {
namespace {

TEST_F(BoardTest, WhatLiesOnABoardIsDrawnAsALevelWouldAskForIt) {
  std::vector<std::string> rows = {"R     Gi2 @    .  h ", "b     #l  _x3  Yn h@", "Bk2   _s2 Rf   Pa p ",
                                   "%wvw> cl2 ##l2 Oo _t"};
  BuiltBoard board(LevelFromRows(rows));
  EXPECT_EQ(board.Rows(), Rows(rows));
}

}  // namespace
}  // namespace QvMatch3
