#include "game/match3/player/HeuristicAIPlayer.h"

#include <gtest/gtest.h>

#include <set>

#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

struct Case {
  std::string what;
  std::vector<std::string> rows;
  IntVector2 from, to;
};

TEST(HeuristicAIPlayer, PlaysWhatHelpsTheGoalsMost) {
  const Case cases[] = {
      {"goals before powerups",
       {"Y B R Y G Y",  //
        "R R O G O G"},
       {2, 0},
       {2, 1}},
      {"a powerup, where nothing else differs",
       {"Y G Y B Y P",  //
        "G P G O B B",  //
        "Y O Y G Y P",  //
        "O G G O G O"},
       {3, 0},
       {3, 1}},
      {"a tap", {"R ! R"}, {1, 0}, {1, 0}},
  };
  for (const Case& one : cases) {
    TestGame test(LevelFromRows(one.rows));
    test.params.isAIPlayer = true;
    test.level.goals.goals = {{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 9}};
    test.game().aiPlayer.FindBestMove();
    const auto& moves = test.board().gameStats.moves;
    ASSERT_EQ(moves.size(), 1u) << one.what;
    EXPECT_EQ(moves[0].fromPosition, one.from) << one.what;
    EXPECT_EQ(moves[0].toPosition, one.to) << one.what;
    EXPECT_EQ(test.board().gameStats.noUsefulMovesTurns, 0) << one.what;
  }
}

TEST(HeuristicAIPlayer, DrawsFromAllMovesWhenNoneHelps) {
  std::set<std::pair<int, int>> seen;
  for (int seed = 0; seed < 30; ++seed) {
    TestGame test({"Y B R Y G Y",  //
                   "R R O G O G"});
    test.params.randomSeed = seed;
    test.game().aiPlayer.FindBestMove();
    const GameStats& stats = test.board().gameStats;
    EXPECT_EQ(stats.noUsefulMovesTurns, 1);
    seen.insert({stats.moves.at(0).toPosition.x, stats.moves.at(0).toPosition.y});
  }
  EXPECT_EQ(seen, (std::set<std::pair<int, int>>{{2, 1}, {4, 1}}));
}

// Two moves help the goal; the one in the middle only makes a rocket.
TEST(HeuristicAIPlayer, TakesTheBestOfTheMovesThatItNotices) {
  auto playsForTheGoal = [](int noticed, int seed) {
    TestGame test({"Y B R Y G Y R B Y",  //
                   "R R O G O G G R R"});
    test.params.randomSeed = seed;
    test.params.aiMovesNoticed = noticed;
    test.level.goals.goals = {{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 9}};
    test.game().aiPlayer.FindBestMove();
    return test.board().gameStats.moves.at(0).fromPosition.x != 4;
  };
  int count = 0;
  for (int seed = 0; seed < 40; ++seed) {
    EXPECT_TRUE(playsForTheGoal(0, seed));
    EXPECT_TRUE(playsForTheGoal(100, seed));
    count += playsForTheGoal(1, seed);
  }
  EXPECT_GT(count, 5);
  EXPECT_LT(count, 35);
}

// The automatic player moves in the same step in which the board comes to rest, so the game never pauses.
TEST(HeuristicAIPlayer, NeedsNoMoreMemoryTheLongerItPlays) {
  TestGame test(LevelFromRows(std::vector<std::string>(6, "*+ *+ *+ *+ *+ *+")));
  test.params.isAIPlayer = true;
  test.level.goals.movesCount = 2000;
  test.tuning.destroyActionSettings.duration = 0.2f;  // otherwise the queue is empty again within the move
  auto memoryAfter = [&](int moves) {
    while (test.stage().state.userMovesCount() < moves) test.Step();
    return test.board().arena.memory();
  };
  const size_t before = memoryAfter(100);
  EXPECT_LE(memoryAfter(1000), 3 * before) << "only a larger cascade may need some more memory";
}

}  // namespace
}  // namespace QvMatch3
