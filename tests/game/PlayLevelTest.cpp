// A finger plays whole levels in the program's own window. What it did, played again without a screen, comes
// to the same end.
#include <gtest/gtest.h>

#include "game/match3/board/BoardText.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/screens/LevelScene.h"
#include "tests/game/WholeGame.h"
#include "tests/support/Person.h"

namespace QvMatch3 {
namespace {

class PlayLevel : public WholeGame {
 protected:
  std::unique_ptr<Person> person_;
  LevelScene* scene_ = nullptr;

  void Open(const std::string& level) {
    LevelScene::Choose({.level = level, .randomSeed = 7});
    person_ = std::make_unique<Person>("Level", 270, 480);
    ASSERT_TRUE(person_->WaitUntil([] { return World::Find("Level") != nullptr; }));
    scene_ = World::Find("Level")->Get<LevelScene>();
    person_->Frame();
  }

  Vector2 ScreenPlaceOf(IntVector2 cell) const {
    const Vector3 place = scene_->stage().game().LocalPositionOfCenter(cell);
    return Vector2(scene_->board->view->ToWorld(place)) + Screen::Size() * 0.5f;
  }

  // Does what the hint would show, whenever the board lets it.
  GameEndNews::Outcome PlayToTheEnd() {
    Match3Game& game = scene_->stage().game();
    for (int frames = 0; !scene_->stage().outcome() && frames < 20000; ++frames) {
      person_->Frame();
      if (!game.board.isBoardSettled || game.isUserInteractionSuspended()) continue;
      const Match3Game::PotentialMatch move =
          game.GetBestPotentialMatch(game.FillPotentialMatchesWithScore(false, false, false));
      if (!move.potentialMatch) continue;
      person_->Drag(ScreenPlaceOf(move.potentialMatch->swipeSlot),
                    ScreenPlaceOf(move.potentialMatch->positionOfSlotMissingForMatch()), 5);
    }
    return scene_->stage().outcome().value();
  }
};

TEST_F(PlayLevel, AFingerWins) {
  Open("07-boxes");
  EXPECT_EQ(PlayToTheEnd(), GameEndNews::Won);
  EXPECT_GT(scene_->stage().state.userMovesCount(), 3);

  auto again = scene_->record().PlayAgain();
  EXPECT_EQ(RowsOfBoard(again->game().board), RowsOfBoard(scene_->stage().game().board));
  EXPECT_EQ(again->outcome(), GameEndNews::Won);
  EXPECT_EQ(again->state.userMovesCount(), scene_->stage().state.userMovesCount());
}

TEST_F(PlayLevel, AFingerLoses) {
  LevelDB::instance()->Get("07-boxes")->goals.movesCount = 2;
  Open("07-boxes");
  EXPECT_EQ(PlayToTheEnd(), GameEndNews::OutOfMoves);
  EXPECT_EQ(scene_->stage().state.MovesRemaining(), 0);
}

// The level starts again on the same board, with everything that the game before took away.
TEST_F(PlayLevel, TheNextGameOnTheBoardHasItsSnowAgain) {
  LevelDefinition& level = *LevelDB::instance()->Get("07-boxes");
  level.goals.movesCount = 1;
  for (auto& cell : level.slots) cell.snowCoverLevel = cell.position == IntVector2{0, 4};
  Open("07-boxes");
  auto isThere = [] { return World::Find("Board/Cells/Covers/Snow")->active(); };
  ASSERT_TRUE(isThere());

  const Match3Board& board = scene_->stage().game().board;
  SlotDestroyParams hit;
  board.GetSlot({0, 4})->OnDestroySlot(hit);
  person_->Wait(0.2);
  EXPECT_FALSE(isThere());

  PlayToTheEnd();
  ASSERT_TRUE(person_->WaitUntil([&] { return scene_->stage().state.userMovesCount() == 0; }, 5));
  EXPECT_TRUE(isThere());
}

}  // namespace
}  // namespace QvMatch3
