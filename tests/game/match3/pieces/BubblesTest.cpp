// How bubbles spread: one after each move that burst none, once the board has come to rest.
#include <set>

#include "tests/game/match3/play/BuiltBoard.h"

namespace QvMatch3 {
namespace {

TEST_F(BoardTest, ABubbleGrowsAfterAMoveThatBurstNone) {
  BuiltBoard board({"Ro R #"});
  board.Step();
  EXPECT_EQ(board.Rows(), Rows({"Ro R #"})) << "before any move";
  board.CountMove();
  EXPECT_TRUE(board.board.isConveyorSuspended());
  board.Steps(2);
  EXPECT_EQ(board.Rows(), Rows({"Ro Ro #"}));
  EXPECT_FALSE(board.board.isConveyorSuspended());
}

TEST_F(BoardTest, NoBubbleGrowsAfterAMoveThatBurstOne) {
  BuiltBoard board({"Ro Ro R"});
  board.CountMove();
  board.Hammer({0, 0});
  board.Steps(2);
  EXPECT_EQ(board.Rows(), Rows({"R Ro R"}));
  board.CountMove();
  board.Step();
  EXPECT_NE(board.Rows(), Rows({"R Ro R"}));
}

TEST_F(BoardTest, BubblesWaitUntilTheBoardIsAtRest) {
  BuiltBoard board({". B", "Ro _", "#  _"});
  board.CountMove();
  board.Step();
  EXPECT_EQ(board.Rows(), Rows({". _", "Ro B", "# _"})) << "something falls";
  board.Step();
  EXPECT_EQ(board.Rows(), Rows({". _", "Ro _", "# B"})) << "and arrives";

  BoardAction action;
  board.board.actionManager.AddAction(action);
  board.Steps(3);
  EXPECT_EQ(board.Rows(), Rows({". _", "Ro _", "# B"})) << "an action runs";
  action.isAlive = false;
  board.Step();
  EXPECT_EQ(board.Rows(), Rows({". _", "Ro _o", "# B"}));
}

// Nobody has to wait for bubbles that have no room.
TEST_F(BoardTest, EnclosedBubblesDoNotSpread) {
  BuiltBoard board({"Ro - #", "# _x B"});
  board.CountMove();
  EXPECT_FALSE(board.board.isConveyorSuspended());
  board.Step();
  EXPECT_EQ(board.Rows(), Rows({"Ro - #", "# _x B"}));
}

TEST_F(BoardTest, ASnowyRockKeepsBubblesFromGrowing) {
  for (bool isLastLayer : {false, true}) {
    std::string rock = isLastLayer ? "##" : "##l1";
    BuiltBoard board({"Ro R " + rock});
    board.CountMove();
    board.Hammer({2, 0});
    board.Steps(2);
    EXPECT_EQ(board.Rows(), Rows({isLastLayer ? "Ro R _" : "Ro R ##l1"}));
  }
}

// The draw is the board's own, so a seeded game repeats.
TEST_F(BoardTest, TheSeedDecidesWhereABubbleGrows) {
  std::set<std::vector<std::string>> grown;
  for (int seed = 0; seed < 20; ++seed) {
    std::vector<std::string> first;
    for (int run = 0; run < 2; ++run) {
      BuiltBoard board({"R R R", "R Ro R", "R R R"});
      board.board.randomProvider->SetSeed(seed);
      Random::Game().Next();
      board.CountMove();
      board.Step();
      if (run == 0) first = board.Rows();
      EXPECT_EQ(board.Rows(), first);
    }
    grown.insert(first);
  }
  EXPECT_EQ(grown.size(), 4u);
}

}  // namespace
}  // namespace QvMatch3
