// The program is killed at any moment between the dialog before a stage and the way home. Whatever was
// bought, paid, won or given back must be saved exactly once, and consistently.
#include <gtest/gtest.h>

#include <set>

#include "engine/base/Random.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/PlayerInventory.h"
#include "game/match3/levels/LevelGrid.h"
#include "game/match3/screens/GameScreen.h"
#include "game/match3/screens/PreGameDialogBoosterPrefab.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/profile/QvPlayerSettings.h"
#include "tests/game/KilledGame.h"

namespace QvMatch3 {
namespace {

class KilledStage : public KilledGame {
 protected:
  bool leavesAtOnce = false;
  bool endsInCelebration = false;  // as soon as the win is celebrated

  void SetUp() override {
    UseFolder();
    QvPlayerSettings::instance()->walletManager().SetCurrency(CurrencyType::coins, 700);
    Open();
    auto& stages = *Match3StagesDB::instance();
    stages.SetPassedStages(1);
    for (auto& stage : stages.stages) stage.startMessages.clear();  // no conversation at home
    LevelDefinition& level = *stages.currentStage().levelReference.level();
    const auto name = level.name;
    level = LevelFromRows({"R+ G+ R+ R+", "G R G B", "B Y B Y", "G B Y G"});
    level.name = name;
    level.goals = {4, {{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 3}}};
    Random::Game().Seed(5);
    Tap("Screens/DecorateRoomScreen/Play");
    Wait(1);
    KeepAsItWas();
  }

  // From the dialog with a bomb, through the stage, to the home.
  void Play() noexcept override {  // noexcept: a failure ends the child
    const std::string preGame = "Dialogs/PreGameDialog/Look/Panel";
    auto boosters = World::Find(preGame)->GetAllBelow<PreGameDialogBoosterPrefab>();
    const Object& bomb =
        (*std::ranges::find_if(boosters, [](auto* shown) {
          return shown->object().active() && shown->GetBooster().boosterType == BoosterType::BombBooster;
        }))->object();
    Tap(bomb);
    Tap("Dialogs/BuyBoosterDialog/Look/Panel/Buy");
    Tap(preGame + "/Play");
    auto& screen = *NavigationManager::instance()->GetObject<GameScreen>();
    WaitUntil([&] { return screen.stage() && screen.stage()->stage().game().gameStarted; });
    Match3Game& game = screen.stage()->stage().game();
    WaitUntil([&] { return game.board.isBoardSettled && !game.isUserInteractionSuspended(); });
    if (leavesAtOnce) {
      screen.ButtonCallback_OnExitButtonPressed();
      return WaitUntil([] { return TopScreen() == "DecorateRoomScreen"; });
    }
    auto placeOf = [&](IntVector2 cell) {
      return Vector2(screen.boards().boards[0]->view->ToWorld(game.LocalPositionOfCenter(cell))) +
             Screen::Size() * 0.5f;
    };
    if (!game.board.isGameEnded) Drag(placeOf({1, 3}), placeOf({1, 2}));
    if (endsInCelebration) return WaitUntil([] { return Shows("Screens/GameScreen/WellDone"); });
    WaitUntil([] { return Shows("Dialogs/WinScreen"); });
    Tap("Dialogs/WinScreen");
    Wait(0.6);
    Tap("Dialogs/WinScreen");
    WaitUntil([] { return TopScreen() == "DecorateRoomScreen" && !Shows("Dialogs/WinScreen"); });
  }

  std::string Owned() override {
    const WalletManager& wallet = QvPlayerSettings::instance()->walletManager();
    auto& stages = *Match3StagesDB::instance();
    return Concat(wallet.CurrencyCount(CurrencyType::coins), " coins, ",
                  wallet.CurrencyCount(CurrencyType::diamonds), " stars, ",
                  EnergyManager::instance()->ownedPlayCoins(), " lives, ",
                  PlayerInventory::instance()->OwnedCount(BoosterType::BombBooster), " bombs, played ",
                  stages.stages[1].timesPlayed(), ", passed ", stages.passedStages());
  }
};

TEST_F(KilledStage, LeavesEverySumAsItWasOrAsItShouldBe) {
  const int changes = PlayAndDie(1 << 30, 0);
  std::set<std::string> sound{"700 coins, 3 stars, 5 lives, 0 bombs, played 0, passed 1",
                              "100 coins, 3 stars, 5 lives, 3 bombs, played 0, passed 1",
                              "100 coins, 3 stars, 4 lives, 2 bombs, played 1, passed 1"};
  const std::string withBonus = OwnedAtNextStart();
  EXPECT_TRUE(withBonus.ends_with(" coins, 4 stars, 5 lives, 2 bombs, played 1, passed 2")) << withBonus;
  EXPECT_FALSE(withBonus.starts_with("150 ")) << "the moves that were left pay coins, too";
  sound.insert(withBonus);
  Copy(asItWas.path, folder.path);
  endsInCelebration = true;
  PlayAndDie(1 << 30, 0);
  EXPECT_EQ(OwnedAtNextStart(), withBonus);
  endsInCelebration = false;
  KillAtAnyMoment(changes, sound);
}

TEST_F(KilledStage, GivesBackAllOrNothingToWhoLeavesAtOnce) {
  leavesAtOnce = true;
  const int changes = PlayAndDie(1 << 30, 0);
  const std::string bought = "100 coins, 3 stars, 5 lives, 3 bombs, played 0, passed 1";
  EXPECT_EQ(OwnedAtNextStart(), bought);
  KillAtAnyMoment(changes, {"700 coins, 3 stars, 5 lives, 0 bombs, played 0, passed 1", bought,
                            "100 coins, 3 stars, 4 lives, 2 bombs, played 1, passed 1"});
}

}  // namespace
}  // namespace QvMatch3
