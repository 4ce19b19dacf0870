// One evening of a player, in the program's own window: ten stages won and lost, what they pay and cost, and
// the way home.
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/Random.h"
#include "game/core/AuthoringTool.h"
#include "game/core/Localization.h"
#include "game/core/Ticks.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/PlayerInventory.h"
#include "game/economy/SpecialOfferManager.h"
#include "game/economy/dialogs/CurrencyPurchaseDialog.h"
#include "game/match3/actions/ShowTutorialMaskAction.h"
#include "game/match3/screens/GameScreen.h"
#include "game/match3/screens/PreGameDialogBoosterPrefab.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/desktop/PublisherPanel.h"
#include "tests/game/PlayedGame.h"
#include "tests/game/ThingOfRoom.h"
#include "tests/game/analytics/HeardRecords.h"
#include "tests/game/sdk/TestPublisher.h"
#include "tests/game/server/TestServer.h"

namespace QvMatch3 {
namespace {

const std::string play = "Screens/DecorateRoomScreen/Play", preGame = "Dialogs/PreGameDialog",
                  outOfMoves = "Dialogs/OutOfMovesDialog", outOfLives = "Dialogs/OutOfLivesDialog",
                  winScreen = "Dialogs/WinScreen", giftBox = "Screens/GiftBoxScreen";

class Evening : public PlayedGame {
 protected:
  struct Owned {
    int64_t coins = 100, stars = 3;
    int lives = 5, bombs = 0;

    bool operator==(const Owned&) const = default;
    friend void PrintTo(const Owned& owned, std::ostream* out) {
      *out << owned.coins << " coins, " << owned.stars << " stars, " << owned.lives << " lives, "
           << owned.bombs << " bombs";
    }
  };

  Owned mine;  // what the player should have by now
  int livesForStage = 1, starsForWin = 1;
  std::unique_ptr<TestServer> server;  // the player doesn't sign in, so the server is never asked

  void SetUp() override {
    WholeGame::SetUp();
    server = std::make_unique<TestServer>();
    QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
    for (auto& stage : Match3StagesDB::instance()->stages) {
      if (stage.index >= 2) TeachNothingIn(stage);
    }
    Open();
  }
  void TearDown() override {
    EXPECT_TRUE(server->asked.empty());
    server.reset();
    PlayedGame::TearDown();
  }

  void Open(double time = 0) override {
    person = std::make_unique<Person>("MainUI", 108, 192);  // small, so that it is drawn quickly
    person->clock.seconds = time;
    Random::Game().Seed(7);
    WaitForHome();
  }

  static LevelDefinition& LevelOf(const Match3StagesDB::LevelReference& reference) {
    if (LevelDefinition* level = reference.level()) return *level;
    throw std::runtime_error("there is no level " + reference.levelName.value_or(""));
  }

  // Removes what a stage teaches, so that boosters are offered there.
  static void TeachNothingIn(const Match3StagesDB::Stage& stage) {
    LevelOf(stage.levelReference).tutorialMatches.clear();
    LevelOf(stage.levelReference).isPowerupPlacementSuspended = false;
  }

  // What the player sees.

  // A message about the next stage may come first.
  void WaitForHome() {
    auto isThere = [this] {
      if (TopScreen() == "TextDialog") person->Tap({540, 300});
      return TopScreen() == "DecorateRoomScreen" && !Shows(winScreen) && Shows(play);
    };
    ASSERT_TRUE(person->WaitUntil(isThere, 20)) << TopScreen();
  }
  static std::string Text(const std::string& path) { return World::Find(path)->Get<Label>()->text; }

  // Checks that the player owns what `mine` says, and that the home shows it.
  void Count() {
    const WalletManager& wallet = QvPlayerSettings::instance()->walletManager();
    const Owned owned{wallet.CurrencyCount(CurrencyType::coins), wallet.CurrencyCount(CurrencyType::diamonds),
                      EnergyManager::instance()->ownedPlayCoins(),
                      static_cast<int>(PlayerInventory::instance()->OwnedCount(BoosterType::BombBooster))};
    EXPECT_EQ(owned, mine);
    if (TopScreen() != "DecorateRoomScreen") return;
    EXPECT_EQ(Text("Screens/DecorateRoomScreen/CurrencyPanel/Coins/Count"), std::to_string(mine.coins));
    EXPECT_EQ(Text("Screens/DecorateRoomScreen/CurrencyPanel/Stars/Count"), std::to_string(mine.stars));
    EXPECT_EQ(Text(play + "/Level/Label"),
              Concat("Level ", Match3StagesDB::instance()->currentStage().index + 1));
  }

  // What the player does. He is impatient, and taps twice.

  void Tap(const Object& button, int times = 2) {
    person->Wait(0.6);  // until the button has come in
    for (int i = 0; i < times; ++i) person->Tap(button);
  }
  void Tap(const std::string& path, int times = 2) {
    ASSERT_TRUE(person->WaitUntil([&] { return Shows(path); })) << path << " below " << TopScreen();
    Tap(*World::Find(path), times);
  }
  static Object& Booster(BoosterType type) {
    for (auto* booster : World::Find(preGame)->GetAllBelow<PreGameDialogBoosterPrefab>()) {
      if (booster->object().active() && booster->GetBooster().boosterType == type) return booster->object();
    }
    throw std::runtime_error("this booster is not offered");
  }

  static GameScreen& TheGameScreen() { return *NavigationManager::instance()->GetObject<GameScreen>(); }
  static StagePlay& Stage() { return TheGameScreen().stage()->stage(); }

  static Vector2 PlaceOf(IntVector2 cell) {
    const auto board = static_cast<size_t>(Stage().state.currentGameProgressIndex);
    const BoardView& view = *TheGameScreen().boards().boards[board]->view;
    return Vector2(view.ToWorld(Stage().game().LocalPositionOfCenter(cell))) + Screen::Size() * 0.5f;
  }

  // Starts the stage, from the home or from the dialog if that is open. The only goal is some red pieces.
  void Start(int moves, int redOnes) {
    for (auto& reference : Match3StagesDB::instance()->currentStage().allLevelReferences()) {
      LevelOf(reference).goals = {
          moves, {{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = redOnes}}};
    }
    person->WaitUntil([] { return Shows(preGame) || Shows(play); });
    if (!Shows(preGame)) Tap(play);
    Tap(preGame + "/Look/Panel/Play");
    if (Shows(outOfLives)) return;
    ASSERT_TRUE(person->WaitUntil([] { return TheGameScreen().stage() != nullptr; }));
    EXPECT_EQ(World::Find("Screens/GameScreen/Background")->Get<Image>()->sprite,
              LoadAsset<Sprite>(Match3StagesDB::instance()->currentStage().backdrop));
    mine.lives -= livesForStage;
    Count();
  }

  // Makes the moves that the tutorial or a hint shows, until the stage is over or out of moves.
  void Play() {
    ASSERT_TRUE(TheGameScreen().stage());
    auto isOver = [] { return Stage().outcome() || Shows(outOfMoves); };
    for (int swaps = 0; !isOver(); ++swaps) {
      ASSERT_LT(swaps, 30) << "the stage does not end; in front is " << TopScreen();
      Match3Game& game = Stage().game();
      person->WaitUntil([&] {
        const bool isCalm = game.board.isBoardSettled && !game.isUserInteractionSuspended();
        return isOver() || game.tutorialAction || (game.gameStarted && isCalm);
      });
      if (isOver()) return;
      if (game.tutorialAction) {
        const auto& taught = *game.tutorialAction->params.match;
        Swap(taught.slotToSwipe, taught.exchangeSlot);
      } else {
        FollowHint(game);
      }
      person->WaitUntil(isOver, 0.2);
    }
  }
  void MakeMove() {
    Match3Game& game = Stage().game();
    for (int swaps = 0; !Stage().state.wasPlayed(); ++swaps) {
      ASSERT_LT(swaps, 9);
      person->WaitUntil([&] { return game.gameStarted && game.board.isBoardSettled; });
      FollowHint(game);
      person->Wait(0.2);
    }
  }
  void FollowHint(Match3Game& game) {
    const auto best = game.GetBestPotentialMatch(game.FillPotentialMatchesWithScore(true, true, false));
    if (auto* two = best.powerupCombine) return Swap(two->powerupSlot->position, two->exchangeSlot->position);
    if (auto* one = best.powerupActivation) {
      const IntVector2 place = one->powerupSlot->position;
      return one->isTap() ? person->Tap(PlaceOf(place)) : Swap(place, one->exchangeSlot->position);
    }
    if (auto* match = best.potentialMatch) Swap(match->swipeSlot, match->positionOfSlotMissingForMatch());
  }
  void Swap(IntVector2 from, IntVector2 to) { person->Drag(PlaceOf(from), PlaceOf(to), 3); }

  // Plays, and buys more moves whenever they run out.
  void PlayOn() {
    Play();
    for (int price : {900, 1400, 1900}) {
      if (!Shows(outOfMoves)) break;
      Tap(outOfMoves + "/Look/Panel/Buy");
      mine.coins -= price;
      Count();
      Play();
    }
  }

  void Win() {
    Start(8, 3);
    Play();
    Celebrate();
    WaitForHome();
    Count();
  }
  void Lose() {
    Start(1, 99);
    Play();
    EXPECT_TRUE(Shows(outOfMoves + "/Look/Panel/GiveUp/Life")) << "the button shows that it costs a life";
    Tap(outOfMoves + "/Look/Panel/GiveUp");
    EXPECT_TRUE(Shows(preGame + "/Look/LostLife"));
    person->Wait(0.3);
    EXPECT_FALSE(Shows("Screens/DecorateRoomScreen/CurrencyPanel"))
        << "the panel would be seen behind the dialog";
    Count();
  }

  // From the last move to the home.
  void Celebrate() {
    ASSERT_TRUE(TheGameScreen().stage());
    ASSERT_EQ(Stage().outcome(), GameEndNews::Won);
    person->Wait(0.1);
    mine.stars += starsForWin;
    mine.lives += livesForStage;
    Count();
    ASSERT_TRUE(person->WaitUntil([] {
      return Shows("Screens/GameScreen/TapToContinue") || Shows(winScreen);
    }));  // the win screen comes directly if no powerup was left to go off
    for (int i = 0; i < 2; ++i) person->Tap({540, 1500});
    const int64_t bonus = Stage().game().additionalCoins();
    ASSERT_TRUE(person->WaitUntil([] { return Shows(winScreen); }, 40));
    EXPECT_EQ(Shows(winScreen + "/Star/Picture"), starsForWin > 0);
    mine.coins += 50 + bonus;
    Count();
    person->Wait(1.2);
    for (int i = 0; i < 2; ++i) person->Tap({540, 1500});
    ASSERT_TRUE(person->WaitUntil([] { return !Shows(winScreen); }));
  }
};

TEST_F(Evening, TenStages) {
  Count();
  Win();
  Win();

  // One stage is left at once, and one too late.
  auto& inventory = *PlayerInventory::instance();
  inventory.SetOwned(BoosterType::BombBooster, mine.bombs = 1);
  Tap(play);
  Tap(Booster(BoosterType::BombBooster), 1);
  --mine.bombs;
  Start(8, 3);
  EXPECT_EQ(inventory.UsedCount(BoosterType::BombBooster), 1);
  Tap("Screens/GameScreen/Menu/Gear", 1);
  Tap("Screens/GameScreen/Menu/Drawer/Exit");
  ++mine.lives;
  ++mine.bombs;
  WaitForHome();
  Count();
  EXPECT_EQ(inventory.UsedCount(BoosterType::BombBooster), 0);
  inventory.SetOwned(BoosterType::BombBooster, mine.bombs = 0);
  Lose();
  EXPECT_EQ(TopScreen(), "PreGameDialog");

  // With coins there are bombs, and more moves.
  QvPlayerSettings::instance()->walletManager().SetCurrency(CurrencyType::coins, mine.coins = 5000);
  Tap(Booster(BoosterType::BombBooster), 1);
  Tap("Dialogs/BuyBoosterDialog/Look/Panel/Buy");
  mine.coins -= 600;
  mine.bombs += 3;
  Count();
  --mine.bombs;  // it is taken into the stage
  Start(1, 8);
  PlayOn();
  Celebrate();
  WaitForHome();
  Count();

  // The battery dies when the fourth stage has been won. Its rewards are there after the next start.
  Start(8, 3);
  Play();
  person->Wait(0.1);
  mine.coins += 50 + Stage().game().additionalCoins();
  KillAndOpen();
  ++mine.stars;
  ++mine.lives;
  Count();

  // The fifth stage brings a gift.
  Start(8, 3);
  Play();
  Celebrate();
  ASSERT_TRUE(Shows(giftBox));
  EXPECT_EQ(Text(giftBox + "/Look/Title/Label"), "Gift box");
  mine.coins += 100;
  Count();
  person->Wait(1.2);
  Tap(giftBox + "/Tap");
  person->Wait(0.5);
  EXPECT_TRUE(Shows(giftBox + "/Tap")) << "the second tap must not close it";
  Tap(giftBox + "/Tap");
  WaitForHome();
  Count();

  // Without lives there is no stage, until one has grown back, or all are bought.
  while (mine.lives > 0) Lose();
  EXPECT_TRUE(SpecialOfferManager::instance()->IsOfferEnabled()) << "the offer starts after two lost stages";
  Start(8, 3);
  EXPECT_EQ(TopScreen(), "OutOfLivesDialog");
  person->clock.seconds += 5 * 60;
  ++mine.lives;
  Win();
  Lose();
  Start(8, 3);
  Tap(outOfLives + "/Look/Panel/Refill");
  mine.coins -= 500;
  mine.lives = 5;
  Count();
  EXPECT_TRUE(Shows(preGame)) << "the dialog before the stage opens again";
  for (int i = 0; i < 4; ++i) Win();
  EXPECT_EQ(Match3StagesDB::instance()->passedStages(), 10);
}

// Closing the window costs no more than leaving by the stage's own button, and asks in the same cases. A
// signal never asks.
TEST_F(Evening, EndsWithinAStage) {
  Match3StagesDB::instance()->SetPassedStages(2);
  const std::string question = "Dialogs/ExitGameConfirmDialog", leave = question + "/Look/Panel/Leave";
  struct {
    const char* how;
    bool wasPlayed, isCovered, isSignal;
    std::optional<std::string> then;  // what is pressed; "" is the window's button again
  } cases[] = {{"before the first move", false, false, false, {}},
               {"before it, from the shop", false, true, false, {}},
               {"after it", true, false, false, leave},
               {"by two clicks", true, false, false, ""},
               {"by a signal", true, false, true, {}}};
  for (auto& test : cases) {
    SCOPED_TRACE(test.how);
    PlayerInventory::instance()->SetOwned(BoosterType::BombBooster, mine.bombs = 1);
    EnergyManager::instance()->SetOwnedPlayCoins(mine.lives = 5);
    KillAndOpen();
    TeachNothingIn(Match3StagesDB::instance()->currentStage());
    Tap(play);
    Tap(Booster(BoosterType::BombBooster), 1);
    --mine.bombs;
    Start(9, 99);
    if (test.wasPlayed) MakeMove();
    if (test.isCovered) OpenScreen("FreeCoinsDialog");
    test.isSignal ? Person::SendSignal() : Person::CloseWindow();
    person->Frame();
    EXPECT_EQ(Application::quitting(), !test.then);
    EXPECT_EQ(Shows(question), test.then.has_value());
    if (test.then == leave) Tap(leave, 1);
    if (test.then == "") {
      Person::CloseWindow();
      person->Frame();
      EXPECT_FALSE(Application::quitting()) << "the player can't have read the question yet";
      person->Wait(1.2);
      Person::CloseWindow();
    }
    person->Frame();
    EXPECT_TRUE(Application::quitting());
    EXPECT_FALSE(Shows(play)) << "the home would be seen for a moment";
    if (!test.wasPlayed) ++mine.lives, ++mine.bombs;
    KillAndOpen();
    Count();
  }
}

// The question can't be read behind a payment or a video. It appears afterwards, in front of the shop and its
// thanks.
TEST_F(Evening, WhoPaysIsAskedWhetherHeLeavesWhenHeHasPaid) {
  const std::string question = "Dialogs/ExitGameConfirmDialog",
                    thanks = "Dialogs/InAppPurchaseConfirmScreen/Look/Thanks";
  auto publisher = TestPublisher::Join({{"iap", "true"}});
  publisher->payPoints = {{.id = 1, .code = "coins1", .localizedPriceString = "$1"}};
  Start(1, 99);
  Play();
  Tap(outOfMoves + "/Look/Panel/Buy", 1);
  publisher->payment = "pause pause success";
  person->Wait(0.8);
  Tap(NavigationManager::instance()->GetObject<CurrencyPurchaseDialog>()->smallItems[0]->object(), 1);
  const auto closeWindowBelow = [&](const char* panel) {
    auto& inFront = *World::Find(panel)->Get<Orvane::Desktop::PublisherPanel>();
    inFront.Show("", "", {});
    for (int click = 0; click < 2; ++click) {
      Person::CloseWindow();
      person->Wait(0.6);
      EXPECT_FALSE(Shows(question) || Application::quitting());
    }
    inFront.Close();
    person->Wait(0.1);
    EXPECT_TRUE(Shows(question));
    person->Wait(1.2);
    Tap(question + "/Look/Panel/Stay", 1);
  };
  closeWindowBelow("Publisher/Window/Payment");
  ASSERT_TRUE(Shows(thanks)) << "it was paid meanwhile";
  Tap(thanks + "/Tap", 1);
  EXPECT_EQ(TopScreen(), "OutOfMovesDialog");
  closeWindowBelow("Publisher/Window/Video");
  EXPECT_EQ(TopScreen(), "OutOfMovesDialog");
  EXPECT_FALSE(Application::quitting());
}

// The window may be closed in the frame in which a stage begins, or while its scene is still loading.
TEST_F(Evening, CostsNothingWhoeverClosesTheWindowWhileAStageBegins) {
  bool hasBegun = false;
  for (int frames = 0; !hasBegun; ++frames) {
    SCOPED_TRACE(frames);
    ASSERT_LT(frames, 20);
    Tap(play);
    Tap(preGame + "/Look/Panel/Play", 1);
    for (int i = 0; i < frames; ++i) person->Frame();
    hasBegun = TheGameScreen().stage() != nullptr;
    Person::CloseWindow();
    person->Wait(0.3);  // what is still to be sent is sent before the end
    EXPECT_TRUE(Application::quitting());
    KillAndOpen();
    Count();
  }
}

TEST_F(Evening, BeginsAnewForAnAuthorInTheMiddleOfAStage) {
  const std::string toStart = "ForAuthors/ToMainScene";
  Match3StagesDB::instance()->SetPassedStages(2);
  Start(9, 99);
  EXPECT_FALSE(Shows(toStart)) << "players don't get this button";
  KillAndOpen();
  ++mine.lives;
  EnergyManager::instance()->SetOwnedPlayCoins(mine.lives);
  AuthoringTool::Open();
  for (const bool wasPlayed : {false, true}) {  // it costs no more than the usual way out
    TeachNothingIn(Match3StagesDB::instance()->currentStage());
    PlayerInventory::instance()->SetOwned(BoosterType::BombBooster, mine.bombs = 1);
    Tap(play);
    Tap(Booster(BoosterType::BombBooster), 1);
    --mine.bombs;
    Start(9, 99);
    if (wasPlayed) MakeMove();
    Tap(toStart, 1);
    Tap("Splash/Play", 1);
    WaitForHome();
    EXPECT_FALSE(Shows(toStart));
    if (!wasPlayed) ++mine.lives, ++mine.bombs;
    Count();
  }
}

TEST_F(Evening, GoesOnForWhoStaysInAStage) {
  Start(9, 99);
  Stage().state.hammersUsed = 1;
  Person::CloseWindow();
  person->Frame();
  Tap("Dialogs/ExitGameConfirmDialog/Look/Panel/Stay", 1);
  EXPECT_EQ(TopScreen(), "GameScreen");
  TheGameScreen().ButtonCallback_OnExitButtonPressed();
  Tap("Dialogs/ExitGameConfirmDialog/Look/Panel/Leave", 1);
  person->Wait(1);
  EXPECT_TRUE(Shows(preGame)) << "this time only the stage was left";
  EXPECT_FALSE(Application::quitting());
  Person::CloseWindow();
  person->Frame();
  EXPECT_TRUE(Application::quitting()) << "nothing is lost at home";
}

TEST_F(Evening, ACardIsReadOnceItWasClosed) {
  Match3StagesDB::instance()->SetPassedStages(2);
  auto openAnew = [&] {
    Kill();
    person = std::make_unique<Person>("MainUI", 108, 192);
    person->WaitUntil([] { return !TopScreen().empty(); });
    person->Wait(2);
    return TopScreen();
  };
  EXPECT_EQ(openAnew(), "TextDialog");
  EXPECT_TRUE(Shows("Dialogs/TextDialog/Look/Panel/Pictures/First"));
  EXPECT_EQ(openAnew(), "TextDialog");
  person->Tap({540, 300});
  person->Wait(0.5);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  EXPECT_EQ(openAnew(), "DecorateRoomScreen");
}

// After the last stage, one message says that there are no more. From then on a win gives no star, and shows
// none.
//
// Lives are unlimited when the stage starts, and no longer when it ends. So none is taken or given back.
TEST_F(Evening, TheLastStageComesAgainForCoinsAlone) {
  auto& stages = *Match3StagesDB::instance();
  stages.SetPassedStages(static_cast<int>(stages.stages.size()) - 1);
  QvPlayerSettings::instance()->givenGifts().lastStageWhenGivenGift = 1000;
  PlayerInventory::instance()->BuyTimedItem(PlayerInventory::Item::FreeEnergyLimited, Ticks::perHour);
  livesForStage = mine.lives = 0;
  EnergyManager::instance()->SetOwnedPlayCoins(0);
  Start(8, 3);
  EXPECT_FALSE(TheGameScreen().initParams().activeBoosters.empty()) << "a row of wins brings them";
  EXPECT_FALSE(TheGameScreen().initParams().costsLife);
  person->clock.seconds += 3601;
  mine.lives = 5;  // grown back meanwhile
  Play();
  Celebrate();
  auto isAtHome = [] { return TopScreen() == "TextDialog" || Shows(play); };
  ASSERT_TRUE(person->WaitUntil(isAtHome));
  EXPECT_EQ(Text("Dialogs/TextDialog/Look/Panel/Text"),
            Orvane::Utils::Localization::GetTranslation(stages.endMessage));
  WaitForHome();
  Count();
  livesForStage = 1;
  starsForWin = 0;
  Start(8, 3);
  Play();
  Celebrate();
  ASSERT_TRUE(person->WaitUntil(isAtHome));
  EXPECT_TRUE(Shows(play)) << "it is said once";
  Count();
}

std::string Names(const Json& object) {
  std::string names;
  for (auto& [name, value] : object.items()) names += Concat(names.empty() ? "" : " ", name);
  return names;
}

// Every kind of analytics record, as a listener receives it.
TEST_F(Evening, IsToldToWhoeverListensForAnalytics) {
  std::vector<Json> heard;
  HearRecords(heard);
  auto publisher = TestPublisher::Join({{"iap", "true"}});
  publisher->payPoints = {
      {.id = 1, .code = "coins1", .isoCurrencyCode = "USD", .localizedPriceString = "$1"}};

  // A stage with a bomb and more moves, another one that is lost, and new lives.
  QvPlayerSettings::instance()->walletManager().SetCurrency(CurrencyType::coins, mine.coins = 5000);
  PlayerInventory::instance()->SetOwned(BoosterType::BombBooster, 1);
  Match3StagesDB::instance()->SetPassedStages(2);
  Tap(play);
  Tap(Booster(BoosterType::BombBooster), 1);
  Start(1, 8);
  PlayOn();
  const int64_t spent = 5000 - mine.coins;
  ASSERT_GT(spent, 0);
  Celebrate();
  WaitForHome();
  Match3StagesDB::instance()->currentStage().multiLevelReference = {{{}, "bomb"}, {{}, "disco-ball"}};
  Lose();
  EnergyManager::instance()->SetOwnedPlayCoins(mine.lives = 1);
  Lose();
  Start(8, 3);
  Tap(outOfLives + "/Look/Panel/Refill");
  person->Wait(1);
  person->Key(SDLK_ESCAPE);
  WaitForHome();

  // Buys a sofa, and chooses another look.
  person->Wait(1);
  ASSERT_TRUE(ThingOfRoom::Button("sofa"));
  Tap(*ThingOfRoom::Button("sofa"), 1);
  person->WaitUntil([] { return Shows(ThingOfRoom::purchase); });
  person->Wait(1);
  ThingOfRoom::DragStar(*person);
  const std::string looks = "Screens/DecorateRoomScreen/Looks/Panel";
  ASSERT_TRUE(person->WaitUntil([&] { return Shows(looks); }));
  Tap(*World::Find(looks + "/Row")->children()[2], 1);
  Tap(looks + "/Keep", 1);

  // Buys coins for money, and rates the game.
  InAppBackend::PurchaseItem("coins1");
  person->Wait(1);
  NavigationManager::instance()->Push(World::Find("Dialogs/RatingScreen"), true);
  person->Wait(1);
  Tap("Dialogs/RatingScreen/Look/Panel/No", 1);

  std::map<std::string, Json> last;
  for (const Json& record : heard) last[KindOf(record)] = record;

  // Some of the values in each kind of record. If a record lacked one of them, adding it would change it.
  struct {
    const char *kind, *tells;
  } cases[] = {
      {"stage_started", R"({"attributes": {"event_place": "QvMatch3.Match3StagesDB/3", "context": "bomb"},
                            "metrics": {"level_times_played": 2, "moves_played": 0, "play_duration_sec": 0}})"},
      {"stage_completed", R"({"attributes": {"level_name": "missile", "client_type": "User"},
                              "metrics": {"stages_passed": 3, "b_bomb": 1, "goals_left_to_pass_stage": 0}})"},
      {"stage_failed", R"({"attributes": {"level_name": "bomb, disco-ball", "context": "bomb"},
                           "metrics": {"moves_played": 2, "level_total_cash_spent": 0, "b_bomb": 0}})"},
      {"booster_used_event", R"({"attributes": {"context": "BombBooster", "level_name": "missile"}})"},
      {"moves_bought_event", R"({"attributes": {"context": "5", "currency_type": "coins"}})"},
      {"lives_refill_bought_event", R"({"attributes": {"context": "5"}, "metrics": {"spent_amount": 500}})"},
      {"room_item_bought_event", R"({"attributes": {"currency_type": "diamonds", "context": "0",
                                                    "item_id": "Sofa", "event_place": "living"},
                                     "metrics": {"spent_amount": 3, "moves_played": 4}})"},
      {"room_item_changed_event", R"({"attributes": {"context": "1", "item_id": "Sofa"}})"},
      {"_monetization.purchase", R"({"attributes": {"ProductId": "coins1", "ItemPriceFormatted": "$1",
                                                    "Currency": "USD", "Store": "QvInAppPurchaseAndroid",
                                                    "purchase_token": "empty", "context": "no_check"},
                                     "metrics": {"total_iap_num": 1}})"},
      {"rate_dialog", R"({"attributes": {"context": "notlike"}, "metrics": {"level_times_played": 3}})"}};
  for (auto& test : cases) {
    Json all = last[test.kind];
    all.merge_patch(Json::parse(test.tells));
    EXPECT_EQ(all, last[test.kind]) << test.kind;
  }
  EXPECT_EQ(last.size(), std::size(cases));
  EXPECT_EQ(last["moves_bought_event"]["metrics"]["level_total_cash_spent"], spent);
  EXPECT_EQ(Names(last["stage_completed"]["attributes"]),
            "event_type application_version_code client_id event_timestamp platform session_num client_type "
            "player_version event_place level_name context");
  EXPECT_EQ(Names(last["stage_completed"]["metrics"]),
            "stages_passed total_iap_num moves_played level_times_played play_duration_sec "
            "level_total_cash_spent booster_rank_level b_bomb b_disco b_rocket u_hammer u_phammer "
            "goals_left_to_pass_stage");

  Application::Quit();
  person.reset();
  EXPECT_EQ(KindOf(heard.back()), "application_quit");
}

}  // namespace
}  // namespace QvMatch3
