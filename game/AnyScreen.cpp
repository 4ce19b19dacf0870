#include "game/AnyScreen.h"

#include <algorithm>
#include <map>
#include <stdexcept>

#include "engine/app/Application.h"
#include "game/core/Localization.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/SpecialOfferManager.h"
#include "game/economy/dialogs/BuyBoosterDialog.h"
#include "game/economy/dialogs/BuyPowerupDialog.h"
#include "game/economy/dialogs/InAppPurchaseConfirmScreen.h"
#include "game/home/Completion.h"
#include "game/home/StageHub.h"
#include "game/match3/screens/GameScreen.h"
#include "game/match3/screens/PreGameDialog.h"
#include "game/match3/screens/WinScreen.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/rooms/scene/RoomsDB.h"
#include "game/rooms/screens/RoomPreview.h"
#include "game/sdk/desktop/DesktopPublisher.h"
#include "game/shell/Dialog.h"

using namespace QvMatch3;
using Orvane::Desktop::DesktopPublisher;
using Orvane::Utils::Localization;

namespace {

constexpr int passedStages = 20;

void StartStage() {
  FindScreen<StageHub>()->ShowPregameDialog();
  FindScreen<PreGameDialog>()->ButtonCallback_OnPlayButtonClicked();
}

// Starts a stage, waits until it can be played, uses up as many moves as `count` returns, and calls `then`.
Steps AfterMoves(int (*count)(const StageState& stage), void (*then)(GameScreen& screen)) {
  StartStage();
  Ref<GameScreen> screen = FindScreen<GameScreen>();
  auto isPlayable = [&] {
    if (!screen->stage()) return false;
    const Match3Game& game = screen->stage()->stage().game();
    return game.gameStarted && game.board.isBoardSettled;
  };
  while (!isPlayable()) co_await NextFrame{};
  StagePlay& stage = screen->stage()->stage();
  stage.game().board.userMovesCount += count(stage.state);
  then(*screen);
}

void RunOutOfMoves() {
  NavigationManager::instance()->Run(
      AfterMoves([](const StageState& stage) { return stage.MovesRemaining(); }, [](GameScreen&) {}));
}

void WantToLeave() {
  NavigationManager::instance()->Run(
      AfterMoves([](const StageState&) { return 1; },
                 [](GameScreen& screen) { screen.ButtonCallback_OnExitButtonPressed(); }));
}

void Win() {
  const Home& home = *FindScreen<Home>();
  const WalletManager& wallet = QvPlayerSettings::instance()->walletManager();
  const int64_t stars = wallet.CurrencyCount(CurrencyType::diamonds);
  FindScreen<WinScreen>()->Show({.baseStageWonCoins = 50,
                                 .additionalCoins = 35,
                                 .previousCoins = wallet.CurrencyCount(CurrencyType::coins),
                                 .previousStars = stars,
                                 .currentStars = stars + 1,
                                 .currencyPanel = home.currencyPanel(),
                                 .starRect = home.starRect(),
                                 .coinRect = home.coinRect()});
}

// Goes to the first stage that has something to teach, and shows its messages.
void Teach() {
  auto& stages = *Match3StagesDB::instance();
  auto teaches = [](auto& stage) { return stage.index > 1 && !stage.startMessages.empty(); };
  stages.SetPassedStages(std::ranges::find_if(stages.stages, teaches)->index);
  stages.currentStage().SetIntroMessageShown(false);
  FindScreen<Home>()->Enter();
}

// Furnishes the whole room first.
Steps CelebrateRoom() {
  RoomsDB::Room& room = *RoomsDB::instance()->ActiveRoom();
  RoomPreview::Furnish(room.name, "all");
  RoomsDB::instance()->Unload();
  Home& home = *FindScreen<Home>();
  home.Enter();
  while (!room.sceneBehaviour) co_await NextFrame{};
  co_await Seconds{0.5f};  // the room has faded in
  home.StepAside();
  FindScreen<Completion>()->Celebrate({});
}

void AskToLeaveGame() {
  Dialog::instance()->Show(Localization::GetTranslation("Do you want to leave the game?"),
                           Localization::GetTranslation("Yes"), Localization::GetTranslation("No"), {});
}

void RunOutOfLives() {
  for (int i = 0; i < 3; ++i) EnergyManager::instance()->SpendLifeIfNotFreeEnergy();
  FindScreen<StageHub>()->ShowLives();
}

// How to open the screens that need more than their name. Where the game has a way to a screen, it is used.
const std::map<std::string, void (*)()>& Ways() {
  static const std::map<std::string, void (*)()> ways = {
      {"DecorateRoomScreen", [] {}},  // already open
      {"GameScreen", StartStage},
      {"PreGameDialog", [] { FindScreen<StageHub>()->ShowPregameDialog(); }},
      {"OutOfLivesDialog", RunOutOfLives},
      {"OutOfMovesDialog", RunOutOfMoves},
      {"ExitGameConfirmDialog", WantToLeave},
      {"WinScreen", Win},
      {"WellDoneScreen", [] { NavigationManager::instance()->Run(CelebrateRoom()); }},
      {"TextDialog", Teach},
      {"Dialog", AskToLeaveGame},
      {"BuyBoosterDialog",
       [] { BuyBoosterDialog::Show({.booster = &BoostersDB::instance()->boosters.front()}); }},
      {"BuyPowerupDialog",
       [] { BuyPowerupDialog::Show({.powerup = &PowerupsDB::instance()->powerups.front()}); }},
      {"InAppPurchaseConfirmScreen",
       [] { InAppPurchaseConfirmScreen::Thank(OffersDB::instance()->products.front()); }},
      {"SpecialOfferDialog",
       [] {
         SpecialOfferManager::instance()->EnableOffer();
         OpenScreen("SpecialOfferDialog");
       }},
  };
  return ways;
}

}  // namespace

void AnyScreen::MakeUpPlayer() {
  auto& player = *QvPlayerSettings::instance();
  player.Model()->acceptedTermsOfService = true;
  player.walletManager().SetCurrency(CurrencyType::coins, 1250);
  player.walletManager().SetCurrency(CurrencyType::diamonds, 12);
  auto& stages = *Match3StagesDB::instance();
  stages.SetPassedStages(passedStages);
  stages.currentStage().SetIntroMessageShown(true);
}

void AnyScreen::Open(engine::App& app, const std::string& name) {
  auto isReady = [] {
    auto* nav = NavigationManager::instance();
    return nav && nav->CurrentScreen() && !DesktopPublisher::IsComing();  // many screens show what it sells
  };
  while (!isReady()) {
    if (Application::quitting()) return;
    app.Run(0);
  }
  std::string all;
  for (auto& [screen, isScreen] : NavigationManager::instance()->objectsList) {
    if (!isScreen || !screen) continue;
    if (screen->name == name) {
      auto way = Ways().find(name);
      return way == Ways().end() ? OpenScreen(name) : way->second();
    }
    all += "\n  " + screen->name;
  }
  throw std::runtime_error(Concat("there is no screen \"", name, "\". The screens are:", all));
}
