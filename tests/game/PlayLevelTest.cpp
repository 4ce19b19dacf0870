// Whole levels, played by touch in the program's own window. A replay of the touches without a screen must
// end in the same way.
#include <gtest/gtest.h>

#include "game/core/AuthoringTool.h"
#include "tests/game/LevelInWindow.h"
#include "tests/game/WholeGame.h"
#include "tests/support/BoardText.h"

namespace QvMatch3 {
namespace {

class PlayLevel : public WholeGame {
 protected:
  std::optional<LevelInWindow> level_;

  void Open(const std::string& name) { level_.emplace(LevelScene::Choice{.level = name, .randomSeed = 7}); }

  Vector2 PlaceOf(IntVector2 cell) { return level_->PlaceOf(Vector2(cell.x, cell.y)); }

  // Makes the move that a hint would show, whenever the board allows it.
  GameEndNews::Outcome PlayToTheEnd() {
    Match3Game& game = level_->game();
    for (int frames = 0; !level_->scene().stage().outcome() && frames < 20000; ++frames) {
      level_->person.Frame();
      if (!game.board.isBoardSettled || game.isUserInteractionSuspended()) continue;
      const Match3Game::PotentialMatch move =
          game.GetBestPotentialMatch(game.FillPotentialMatchesWithScore(false, false, false));
      if (!move.potentialMatch) continue;
      level_->person.Drag(PlaceOf(move.potentialMatch->swipeSlot),
                          PlaceOf(move.potentialMatch->positionOfSlotMissingForMatch()), 5);
    }
    return level_->scene().stage().outcome().value();
  }
};

TEST_F(PlayLevel, AFingerWins) {
  Open("boxes");
  EXPECT_EQ(PlayToTheEnd(), GameEndNews::Won);
  EXPECT_GT(level_->scene().stage().state.userMovesCount(), 3);

  auto again = level_->scene().record().PlayAgain();
  EXPECT_EQ(RowsOfBoard(again->game().board), RowsOfBoard(level_->game().board));
  EXPECT_EQ(again->outcome(), GameEndNews::Won);
  EXPECT_EQ(again->state.userMovesCount(), level_->scene().stage().state.userMovesCount());
}

TEST_F(PlayLevel, AFingerLoses) {
  LevelDB::instance()->Get("boxes")->goals.movesCount = 2;
  Open("boxes");
  EXPECT_EQ(PlayToTheEnd(), GameEndNews::OutOfMoves);
  EXPECT_EQ(level_->scene().stage().state.MovesRemaining(), 0);
}

TEST_F(PlayLevel, AnAuthorWinsAsLongAsTheKeyIsHeld) {
  AuthoringTool::Open();
  Open("boxes");
  auto outcome = [&] { return level_->scene().stage().outcome(); };
  level_->person.Letter('w');
  ASSERT_TRUE(level_->person.WaitUntil([&] { return outcome() == GameEndNews::Won; }, 1));
  Person::LetGo('w');
  ASSERT_TRUE(level_->person.WaitUntil([&] { return !outcome(); }, 3)) << "it starts again";
  level_->person.Wait(1);
  EXPECT_FALSE(outcome());
}

TEST_F(PlayLevel, BehindItLiesTheLandscapeOfItsStage) {
  Open("castle");
  const std::string& backdrop = Match3StagesDB::instance()->GetStageForLevelName({}, "castle")->backdrop;
  EXPECT_NE(backdrop, Match3StagesDB::instance()->stages[0].backdrop);
  EXPECT_EQ(World::Find("Background")->Get<Image>()->sprite, LoadAsset<Sprite>(backdrop));
}

// When the level starts again on the same board, everything that the last game removed is back.
TEST_F(PlayLevel, TheNextGameOnTheBoardHasItsSnowAgain) {
  LevelDefinition& level = *LevelDB::instance()->Get("boxes");
  level.goals.movesCount = 1;
  for (auto& cell : level.slots) cell.snowCoverLevel = cell.position == IntVector2{0, 4};
  Open("boxes");
  auto isThere = [] { return World::Find("Board/Cells/Covers/Snow")->active(); };
  ASSERT_TRUE(isThere());

  const Match3Board& board = level_->game().board;
  SlotDestroyParams hit;
  board.GetSlot({0, 4})->OnDestroySlot(hit);
  level_->person.Wait(0.2);
  EXPECT_FALSE(isThere());

  PlayToTheEnd();
  ASSERT_TRUE(
      level_->person.WaitUntil([&] { return level_->scene().stage().state.userMovesCount() == 0; }, 5));
  EXPECT_TRUE(isThere());
}

}  // namespace
}  // namespace QvMatch3
