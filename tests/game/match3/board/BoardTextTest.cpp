// Boards that the game has built, drawn as text.
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

TEST_F(BoardTest, WhatLiesOnABoardIsDrawnAsALevelWouldAskForIt) {
  std::vector<std::string> rows = {"R     Gi2 @    .  h ", "u     #l2  _x3  Yn h@", "Bk2   _s2 Rf   Pa & ",
                                   "%wvw> cl3 ##l3 O: _t"};
  TestGame game(LevelFromRows(rows));
  EXPECT_EQ(game.Rows(), Rows(rows));
}

}  // namespace
}  // namespace QvMatch3
