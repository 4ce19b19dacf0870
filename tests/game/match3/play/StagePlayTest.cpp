// What a stage's boards share, and how it goes on after its moves are spent.
#include <gtest/gtest.h>

#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

const std::vector<std::string> rows{"R+ G+ R+ R+", "G R G B",
                                    "B Y B Y"};  // a swap in the second column matches

LevelDefinition Level(int movesCount, GoalConfig goal) {
  LevelDefinition level = LevelFromRows(rows);
  level.goals = {movesCount, {goal}};
  return level;
}

TEST(StagePlayTest, MovesThatAreAddedAfterTheLastOneLetItGoOn) {
  TestGame game(Level(1, {.chipType = ChipType::BunnyChip, .collectCount = 1}));
  game.level.goals.movesCount = 1;
  ASSERT_TRUE(game.Swap({1, 2}, {1, 1}));
  game.Settle();
  ASSERT_EQ(game.stage().outcome(), GameEndNews::OutOfMoves);
  EXPECT_FALSE(game.Swap({3, 2}, {3, 1}));

  game.game().ContinueGameAfterOffer({.movesCount = 2});
  game.Step();
  EXPECT_EQ(game.stage().outcome(), std::nullopt);
  EXPECT_EQ(game.stage().state.MovesRemaining(), 2);
  EXPECT_FALSE(game.game().isUserInteractionSuspended());
}

TEST(StagePlayTest, ABoardThatIsWonHandsOverToTheNext) {
  Match3Settings tuning;
  MakeEven(tuning, TestGame::cellTime);
  const GoalConfig red{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 3};
  StagePlay stage(tuning, {Level(4, red), Level(5, red)}, {.randomSeed = 1});
  for (size_t board = 0; board < 2; ++board) {
    ASSERT_EQ(&stage.game(), stage.games()[board].get());
    ASSERT_TRUE(stage.game().TrySwitchSlots({1, 2}, {1, 1}, true));
    for (int i = 0; i < 200 && &stage.game() == stage.games()[board].get() && !stage.outcome(); ++i)
      stage.OnFrame(TestGame::cellTime);
  }
  EXPECT_EQ(stage.outcome(), GameEndNews::Won);
  EXPECT_EQ(stage.state.MovesRemaining(), 4 + 5 - 2);
}

}  // namespace
}  // namespace QvMatch3
