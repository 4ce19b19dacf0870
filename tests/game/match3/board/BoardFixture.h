// A board in a test: drawn as rows of signs, stepped with a time, compared as rows of signs.
//
//   TEST_F(BoardTest, APieceFalls) {
//     TestBoard board({"R",
//                      "_"});
//     board.Step();
//     EXPECT_EQ(board.Rows(), Rows({"_", "R"}));
//   }
//
// A step lets a piece fall by one cell, no faster and no slower, unless the test says otherwise.
#pragma once

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "tests/game/match3/board/TestBoard.h"

namespace QvMatch3 {

// Rows as a board draws them, however the test has spaced them.
inline std::vector<std::string> Rows(const std::vector<std::string>& rows) {
  return RowsOfLevel(LevelFromRows(rows));
}

// What was logged as an error since the test began.
inline std::vector<std::string> Errors() {
  std::vector<std::string> texts;
  for (auto& line : Log::Lines()) {
    if (line.level == Log::Level::Error) texts.push_back(line.text);
  }
  return texts;
}

class BoardTest : public testing::Test {
 protected:
  Match3Settings& settings;

  BoardTest() : settings((Statics::Reset(), Log::Keep(), EvenTuning())) {}
  ~BoardTest() override { Statics::Reset(); }
};

}  // namespace QvMatch3
