// What the boards of a stage share, and how a stage continues after its last move.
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

TEST(StagePlayTest, TheLastMoveCanWin) {
  for (int wanted : {3, 30}) {
    TestGame game(Level(1, {}));
    game.level.goals = {1,
                        {{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = wanted}}};
    ASSERT_TRUE(game.Swap({1, 2}, {1, 1}));
    game.Steps(100);
    EXPECT_EQ(game.stage().state.MovesRemaining(), 0);
    EXPECT_EQ(game.stage().outcome(), wanted == 3 ? GameEndNews::Won : GameEndNews::OutOfMoves);
  }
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

// On a screen each board has to slide in first.
TEST(StagePlayTest, BoardsWaitToBeAskedFor) {
  Match3Settings tuning;
  MakeEven(tuning, TestGame::cellTime);
  const GoalConfig red{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 3};
  std::vector<LevelDefinition> levels{Level(4, red), Level(5, red)};
  levels[0].isPowerupPlacementSuspended = true;
  StagePlay stage(tuning, levels,
                  {.activeBoosters = {ChipType::Bomb}, .randomSeed = 1, .startsWhenAsked = true});
  auto placed = [&] {  // boosters placed on the board in the last frame
    return std::ranges::count_if(stage.game().news, [](const GameNews& news) {
      auto* heard = std::get_if<ScreenNews>(&news);
      return heard && heard->kind == ScreenNews::BoosterPlaced;
    });
  };
  for (size_t board = 0; board < 2; ++board) {
    stage.OnFrame(TestGame::cellTime);
    EXPECT_FALSE(stage.game().TrySwitchSlots({1, 2}, {1, 1}, true) && stage.game().gameStarted);
    stage.Handle({.kind = PanelRequest::Kind::StartBoard});
    stage.OnFrame(0.001f);
    EXPECT_EQ(placed(), board) << "boosters wait for the first board that allows them";
    if (board == 0) stage.game().goals.GetChipTypeCounter({ChipType::Chip, ItemColor::Red}).count = 3;
    for (int i = 0; i < 200 && stage.state.currentGameProgressIndex == 0; ++i)
      stage.OnFrame(TestGame::cellTime);
  }
}

TEST(StagePlayTest, WhoLeavesHasLostWhateverComesLater) {
  TestGame game(Level(5, {.chipType = ChipType::BunnyChip, .collectCount = 1}));
  StagePlay& stage = game.stage();
  EXPECT_FALSE(stage.state.costsLife());
  ASSERT_TRUE(game.Swap({1, 2}, {1, 1}));
  game.Settle();
  stage.Handle({.kind = PanelRequest::Kind::Suspend});
  stage.Handle({.kind = PanelRequest::Kind::Leave});
  stage.Handle({.kind = PanelRequest::Kind::AddMoves, .offer = {.movesCount = 5}});
  game.Steps(3);
  EXPECT_EQ(stage.outcome(), GameEndNews::Left);
  EXPECT_EQ(stage.state.MovesRemaining(), 4 + 15) << "one of 20 moves is used, and none is added";
  EXPECT_FALSE(stage.state.currentGameProgress()->completeParams->isWin);
  EXPECT_TRUE(stage.state.costsLife());
}

}  // namespace
}  // namespace QvMatch3
