// A player's evening, through the window: stages won and lost, what they pay and cost, and the way home.
#include <gtest/gtest.h>

#include "game/economy/EnergyManager.h"
#include "game/economy/PriceTables.h"
#include "game/match3/actions/ShowTutorialMaskAction.h"
#include "game/match3/screens/GameScreen.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/profile/QvPlayerSettings.h"
#include "tests/game/WholeGame.h"
#include "tests/support/Person.h"

namespace QvMatch3 {
namespace {

class Evening : public WholeGame {
 protected:
  std::unique_ptr<Person> person_;

  void SetUp() override {
    WholeGame::SetUp();
    QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
    Open();
  }

  void Open() {
    int width = 270, height = 480;
    if (const char* size = std::getenv("SIZE")) std::sscanf(size, "%dx%d", &width, &height);
    person_ = std::make_unique<Person>("MainUI", width, height);
    ASSERT_TRUE(person_->WaitUntil([] { return TopScreen() == "Home"; }));
  }

  static int64_t Coins() {
    return QvPlayerSettings::instance()->walletManager().CurrencyCount(CurrencyType::coins);
  }
  static int64_t Stars() {
    return QvPlayerSettings::instance()->walletManager().CurrencyCount(CurrencyType::diamonds);
  }
  static int Lives() { return EnergyManager::instance()->ownedPlayCoins(); }
  static GameScreen& TheGameScreen() { return *NavigationManager::instance()->GetObject<GameScreen>(); }
  static StagePlay& Stage() { return TheGameScreen().stage()->stage(); }

  void Tap(const std::string& path) {
    ASSERT_TRUE(person_->WaitUntil([&] { return Shows(path); })) << path << " below " << TopScreen();
    person_->Wait(0.6);  // it comes in
    person_->Tap(*World::Find(path));
  }

  static Vector2 PlaceOf(IntVector2 cell) {
    const auto board = static_cast<size_t>(Stage().state.currentGameProgressIndex);
    const BoardView& view = *TheGameScreen().boards().boards[board]->view;
    return Vector2(view.ToWorld(Stage().game().LocalPositionOfCenter(cell))) + Screen::Size() * 0.5f;
  }

  // Does what the hint would show, until the stage is over or asks something.
  void PlayStage() {
    for (int frames = 0; frames < 20000 && TopScreen() == "GameScreen"; ++frames) {
      person_->Frame();
      if (!TheGameScreen().stage() || Stage().outcome()) {
        if (TheGameScreen().stage()) return;
        continue;
      }
      Match3Game& game = Stage().game();
      if (!game.gameStarted) continue;
      if (game.tutorialAction) {
        const auto& taught = *game.tutorialAction->params.match;
        person_->Drag(PlaceOf(taught.slotToSwipe), PlaceOf(taught.exchangeSlot), 5);
        continue;
      }
      if (!game.board.isBoardSettled || game.isUserInteractionSuspended()) continue;
      const Match3Game::PotentialMatch move =
          game.GetBestPotentialMatch(game.FillPotentialMatchesWithScore(false, false, false));
      if (!move.potentialMatch) continue;
      person_->Drag(PlaceOf(move.potentialMatch->swipeSlot),
                    PlaceOf(move.potentialMatch->positionOfSlotMissingForMatch()), 5);
    }
  }

  void StartStage() {
    Tap("Screens/Home/Play");
    person_->TakePicture("evening-pregame");
    Tap("Dialogs/PreGameDialog/Look/Panel/Play");
    ASSERT_TRUE(person_->WaitUntil([] { return TheGameScreen().stage() != nullptr; }));
  }
};

TEST_F(Evening, TenStages) {
  person_->Wait(2);
  person_->TakePicture("evening-home");
  EXPECT_EQ(Coins(), 100);
  EXPECT_EQ(Stars(), 3);
  EXPECT_EQ(Lives(), 5);
  StartStage();
  EXPECT_EQ(Lives(), 4);
  person_->Wait(1);
  person_->TakePicture("evening-stage");
  PlayStage();
  EXPECT_EQ(Stage().outcome(), GameEndNews::Won);
  person_->Frame();
  EXPECT_EQ(Lives(), 5);
  EXPECT_EQ(Stars(), 4);
  person_->Wait(1.2);
  person_->TakePicture("evening-welldone");
  ASSERT_TRUE(person_->WaitUntil([] { return Shows("Dialogs/WinScreen"); }, 40));
  EXPECT_GE(Coins(), 150);
  person_->Wait(2);
  person_->TakePicture("evening-win");
  person_->Tap({135, 60});
  person_->Wait(0.5);
  person_->TakePicture("evening-flight");
  ASSERT_TRUE(person_->WaitUntil([] { return !Shows("Dialogs/WinScreen"); }, 10));
  EXPECT_EQ(TopScreen(), "TextDialog") << "about the next stage";
  person_->Wait(1);
  person_->TakePicture("evening-back");
  person_->Tap({540, 300});
  EXPECT_EQ(TopScreen(), "Home");
  StartStage();
  person_->Wait(1);
  person_->TakePicture("evening-second");
}

}  // namespace
}  // namespace QvMatch3
