// Which powerup a match makes depends on its shape. It appears where the player's piece has arrived.
#include <gtest/gtest.h>

#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

struct Shape {
  const char* name;
  std::vector<std::string> rows;  // the piece at the upper end of the third column moves down by one
  char made;
};

const Shape shapes[] = {
    {"three", {"G Y R Y G", "G R B R B", "Y G P G Y"}, '_'},
    {"four in a row: a rocket that flies across it", {"G Y R Y G", "B R B R R", "Y G P G Y"}, '|'},
    {"four in a column", {"G Y R Y G", "B G B P B", "Y G R G Y", "P B R B P", "Y G R G Y"}, '-'},
    {"a square", {"G Y R Y G", "B G B R B", "Y G R R Y", "P B G B P"}, '!'},
    {"a corner", {"G Y R Y G", "B G B R R", "Y G R G Y", "P B R B P"}, '@'},
    {"five in a row", {"G Y R Y G", "R R B R R", "Y G P G Y"}, '%'},
    {"five in a row with three across", {"G Y R Y G", "R R B R R", "Y G R G Y", "P B R B P"}, '%'},
};

TEST(MadePowerups, DependOnTheShapeOfTheMatch) {
  for (const Shape& shape : shapes) {
    SCOPED_TRACE(shape.name);
    LevelDefinition level = LevelFromRows(shape.rows);
    for (auto& cell : level.slots) cell.gravitySettings.down = false;
    TestGame game(level);
    const int top = static_cast<int>(shape.rows.size()) - 1;
    ASSERT_TRUE(game.Swap({2, top}, {2, top - 1}));
    for (int i = 0; i < 300 && game.board().actionManager.ActionCount() > 0; ++i) game.Step(1 / 60.0f);
    const std::string row = game.Rows()[1];
    EXPECT_EQ(row[row.size() / 2], shape.made) << row;
  }
}

}  // namespace
}  // namespace QvMatch3
