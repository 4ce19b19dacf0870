// How bubbles spread: one after each move that burst none, once the board has come to rest.
#include <set>

#include "engine/base/Random.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

TEST_F(BoardTest, ABubbleGrowsAfterAMoveThatBurstNone) {
  TestGame game({"R: R #"});
  game.Flow();
  EXPECT_EQ(game.Rows(), Rows({"R: R #"})) << "before any move";
  game.game().OnUserMadeMove();
  EXPECT_TRUE(game.board().isConveyorSuspended());
  game.Flows(2);
  EXPECT_EQ(game.Rows(), Rows({"R: R: #"}));
  EXPECT_FALSE(game.board().isConveyorSuspended());
}

TEST_F(BoardTest, NoBubbleGrowsAfterAMoveThatBurstOne) {
  TestGame game({"R: R: R"});
  game.game().OnUserMadeMove();
  game.Hammer({0, 0});
  game.Flows(2);
  EXPECT_EQ(game.Rows(), Rows({"R R: R"}));
  game.game().OnUserMadeMove();
  game.Flow();
  EXPECT_NE(game.Rows(), Rows({"R R: R"}));
}

TEST_F(BoardTest, BubblesWaitUntilTheBoardIsAtRest) {
  TestGame game({". B", "R: _", "#  _"});
  game.game().OnUserMadeMove();
  game.Flow();
  EXPECT_EQ(game.Rows(), Rows({". _", "R: B", "# _"})) << "something falls";
  game.Flow();
  EXPECT_EQ(game.Rows(), Rows({". _", "R: _", "# B"})) << "and arrives";

  BoardAction action;
  game.board().actionManager.AddAction(action);
  game.Flows(3);
  EXPECT_EQ(game.Rows(), Rows({". _", "R: _", "# B"})) << "an action runs";
  action.isAlive = false;
  game.Flow();
  EXPECT_EQ(game.Rows(), Rows({". _", "R: _:", "# B"}));
}

// Belts need not wait for bubbles that have no room to spread.
TEST_F(BoardTest, EnclosedBubblesDoNotSpread) {
  TestGame game({"R: - #", "# _x B"});
  game.game().OnUserMadeMove();
  EXPECT_FALSE(game.board().isConveyorSuspended());
  game.Flow();
  EXPECT_EQ(game.Rows(), Rows({"R: - #", "# _x B"}));
}

TEST_F(BoardTest, ASnowyRockKeepsBubblesFromGrowing) {
  for (bool isLastLayer : {false, true}) {
    std::string rock = isLastLayer ? "##" : "##l2";
    TestGame game({"R: R " + rock});
    game.game().OnUserMadeMove();
    game.Hammer({2, 0});
    game.Flows(2);
    EXPECT_EQ(game.Rows(), Rows({isLastLayer ? "R: R _" : "R: R ##l2"}));
  }
}

// The random draw comes from the board's own source, so a seeded game repeats.
TEST_F(BoardTest, TheSeedDecidesWhereABubbleGrows) {
  std::set<std::vector<std::string>> grown;
  for (int seed = 0; seed < 20; ++seed) {
    std::vector<std::string> first;
    for (int run = 0; run < 2; ++run) {
      TestGame game({"R R R", "R R: R", "R R R"});
      game.board().randomProvider->SetSeed(seed);
      Random::Game().Next();
      game.game().OnUserMadeMove();
      game.Flow();
      if (run == 0) first = game.Rows();
      EXPECT_EQ(game.Rows(), first);
    }
    grown.insert(first);
  }
  EXPECT_EQ(grown.size(), 4u);
}

}  // namespace
}  // namespace QvMatch3
