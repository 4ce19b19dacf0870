// While a taught move is shown, the player can do nothing else, so the move must be possible. This must hold
// on every level that teaches, with any seed, after the taught moves before it and with the pieces that have
// fallen in since.
#include <gtest/gtest.h>

#include "engine/base/Static.h"
#include "game/match3/actions/ShowTutorialMaskAction.h"
#include "game/match3/levels/BoardAssets.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/tuning/Match3Settings.h"
#include "tests/game/match3/TestGame.h"
#include "tests/game/match3/input/Hand.h"
#include "tests/support/BoardText.h"

namespace QvMatch3 {
namespace {

void MakeTaughtMoves(const LevelDefinition& level, int seed) {
  StagePlay stage(*Match3Settings::instance(), {level}, {.setRandomSeed = true, .randomSeed = seed});
  Hand hand(stage);
  const Match3Game& game = stage.game();
  auto waitUntil = [&](auto isDone) {
    for (int frames = 0; frames < 600 && !isDone(); ++frames) hand.Frame();
    return isDone();
  };
  auto place = [&](IntVector2 cell) { return Vector2(cell.x, cell.y); };
  for (int made = 0; auto& move : level.tutorialMatches) {
    SCOPED_TRACE(Concat("move ", made + 1));
    ASSERT_TRUE(waitUntil([&] { return game.tutorialAction && !game.tutorialAction->cells().empty(); }));
    hand.Frames(30);
    std::string rows;
    for (const std::string& row : RowsOfBoard(game.board)) rows += row + "\n";
    if (move.slotToSwipe == move.exchangeSlot) {
      hand.Tap(place(move.slotToSwipe));
    } else {
      hand.Swipe(place(move.slotToSwipe), place(move.exchangeSlot));
    }
    ++made;
    ASSERT_TRUE(waitUntil([&] { return game.board.userMovesCount == made; })) << rows;
    const bool isLast = &move == &level.tutorialMatches.back();
    EXPECT_EQ(game.isUserInteractionSuspended(), !isLast) << "no more waiting after the last taught move";
  }
  EXPECT_TRUE(waitUntil([&] { return !game.tutorialAction && game.board.isBoardSettled; }));
}

TEST(TaughtMoves, CanBeMade) {
  Statics::Reset();
  RegisterBoardAssets();
  int levels = 0;
  for (const LevelDefinition& level : LevelDB::instance()->levels) {
    if (level.tutorialMatches.empty()) continue;
    ++levels;
    for (int seed = 1; seed <= 3; ++seed) {
      SCOPED_TRACE(Concat(*level.name, ", seed ", seed));
      MakeTaughtMoves(level, seed);
    }
  }
  EXPECT_GE(levels, 6);
  Statics::Reset();
}

// Chosen boosters are placed once no more moves are taught. This must also happen when a taught move is
// switched off, or when its turn passed while the board was still moving.
TEST(TaughtMoves, AreFollowedByTheBoosters) {
  const std::vector<std::string> rows{"G R G B G Y G", "R B R B Y P Y", "B G B G B G B"};
  const LevelDefinition::TutorialMatch first{true, {{0, 1}, {1, 1}, {2, 1}}, {1, 2}, {1, 1}};
  const LevelDefinition::TutorialMatch second{true, {{4, 1}, {5, 1}, {6, 1}}, {5, 2}, {5, 1}};
  for (bool isFirstOn : {true, false}) {
    for (bool areQuick : {true, false}) {
      if (isFirstOn && areQuick) continue;  // the player can't hurry past a taught move
      SCOPED_TRACE(Concat(isFirstOn, ", ", areQuick));
      LevelDefinition level = LevelFromRows(rows);
      for (auto& cell : level.slots) cell.gravitySettings.down = false;
      level.tutorialMatches = {first, second};
      level.tutorialMatches[0].isEnabled = isFirstOn;
      TestGame game(std::move(level));
      game.params.activeBoosters = {ChipType::Bomb};
      int placed = 0;
      auto steps = [&](int count) {
        while (count-- > 0) {
          game.Step(1 / 60.0f);
          for (const ScreenNews& news : game.Heard<ScreenNews>())
            placed += news.kind == ScreenNews::BoosterPlaced;
        }
      };
      steps(10);
      EXPECT_EQ(placed, 0);
      ASSERT_TRUE(game.Swap({1, 2}, {1, 1}));
      if (!areQuick) steps(120);
      EXPECT_EQ(placed, 0);
      ASSERT_TRUE(game.Swap({5, 2}, {5, 1}));
      steps(120);
      EXPECT_EQ(placed, 1);
    }
  }
}

}  // namespace
}  // namespace QvMatch3
