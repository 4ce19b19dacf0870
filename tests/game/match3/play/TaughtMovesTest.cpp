// While a taught move is shown nothing else can be done, so each has to be there for the finger: on every
// level that teaches, whatever the seed, after the moves before it and with what fell in since.
#include <gtest/gtest.h>

#include "engine/base/Static.h"
#include "game/match3/actions/ShowTutorialMaskAction.h"
#include "game/match3/board/BoardAssets.h"
#include "game/match3/board/BoardText.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/tuning/Match3Settings.h"
#include "tests/game/match3/input/Hand.h"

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

}  // namespace
}  // namespace QvMatch3
