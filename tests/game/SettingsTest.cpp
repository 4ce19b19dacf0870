// The settings as players and developers use them: which buttons there are, what codes pay, what a reset
// keeps.
#include <cstdlib>
#include <fstream>

#include "engine/app/Application.h"
#include "engine/base/Json.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputModule.h"
#include "engine/ui/TextField.h"
#include "game/analytics/RateDialog.h"
#include "game/core/ConfigBase.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/PlayerInventory.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/persistence/QvUID.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/settings/ExchangeCode.h"
#include "game/settings/RateCallerSettings.h"
#include "game/settings/SettingsScreen.h"
#include "game/shell/Toast.h"
#include "tests/game/WholeGame.h"
#include "tests/game/analytics/HeardRecords.h"
#include "tests/game/sdk/TestPublisher.h"
#include "tests/support/PassFrame.h"
#include "tests/support/Person.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using QvMatch3::BoosterType;
using QvMatch3::Match3StagesDB;
using QvMatch3::NavigationManager;
using QvMatch3::PowerupType;

class SettingsTest : public WholeGame {
 protected:
  const std::string settings = "Dialogs/InGameSettingsScreen", panel = settings + "/Look/Panel/",
                    rating = "Dialogs/RatingScreen", workshop = "Dialogs/SettingsScreen/Look/Panel/";
  SteppedClock clock;

  void TearDown() override {
    EXPECT_EQ(Log::Count(Log::Level::Error), 0);
    WholeGame::TearDown();
  }

  bool isFirstEvening() const override { return true; }  // the player settles in later, in Start

  void Start() {
    SettleIn();
    Clock::Use(&clock);
    Player().Model()->acceptedTermsOfService = true;
    ASSERT_TRUE(World::LoadNow("MainUI"));
    Wait(2);
  }
  void OpenSettings() {
    Start();
    Tap("Screens/DecorateRoomScreen/Settings");
  }

  void Wait(double seconds) {
    for (double end = clock.seconds + seconds; clock.seconds < end;) PassFrame(clock, 0.02);
  }
  void Tap(const std::string& path, double wait = 0.6) {
    Object* object = World::Find(path);
    ASSERT_TRUE(object && object->active()) << path;
    const Vector2 place = Person::PlaceOf(*object);
    InputModule::Press(0, place);
    InputModule::Release(0, place);
    Wait(wait);
  }

  static QvPlayerSettings& Player() { return *QvPlayerSettings::instance(); }
  static int64_t Balance(CurrencyType type) { return Player().walletManager().CurrencyCount(type); }
  static std::string Text(const std::string& path) { return World::Find(path)->Get<Label>()->text; }
  static std::string Toasted() { return World::Find<Orvane::Utils::Toast>()->text->text; }
};

// Which buttons are there.

TEST_F(SettingsTest, OnlyWhatThePublisherHasIsThere) {
  TestPublisher::Join({{"help", "true"}, {"protocol", "true"}, {"excode", "yes"}});
  OpenSettings();
  EXPECT_EQ(TopScreen(), "InGameSettingsScreen");
  EXPECT_TRUE(Shows("Screens/DecorateRoomScreen")) << "the home stays behind them";
  EXPECT_FALSE(Shows(panel + "Code") || Shows(panel + "Rate") || Shows(panel + "NoShop"));
  auto edge = [&](const std::string& name, bool upper) {
    const auto corners = World::Find(settings + "/Look/Panel" + name)->rect()->WorldCorners();
    return corners[upper ? 1 : 0].y;
  };
  EXPECT_NEAR(edge("/Sounds", false) - edge("/Help", true), 26, 0.1) << "no gap for the missing one";
  EXPECT_NEAR(edge("/Help", false) - edge("/Privacy", true), 26, 0.1);
  EXPECT_NEAR(edge("/Privacy", false) - edge("", false), 84, 0.1) << "the panel ends below the last";

  Tap(panel + "Close");
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  EXPECT_TRUE(Shows("Screens/DecorateRoomScreen"));
}

TEST_F(SettingsTest, WithoutAPublisherTheySayWhyThereIsNoShop) {
  Orvane::OrvaneClientFactory::GiveUp("No Java");
  OpenSettings();
  EXPECT_EQ(Text(panel + "NoShop"), "No Java");
  for (const char* button : {"Code", "Help", "Privacy", "Rate"})
    EXPECT_FALSE(Shows(panel + button)) << button;
}

TEST_F(SettingsTest, ManyQuickTapsMarkATester) {
  OpenSettings();
  auto taps = [&](int count, double apart) {
    for (int i = 0; i < count; ++i) Tap(panel + "Title", apart);
    return Player().Model()->isTestUser;
  };
  EXPECT_FALSE(taps(10, 0.1));
  Wait(1);
  EXPECT_FALSE(taps(10, 0.1)) << "after a pause the count starts again";
  EXPECT_TRUE(taps(1, 0.1));
  EXPECT_EQ(World::Find(panel + "Title/Tester")->Get<Image>()->color.a, 1);
  EXPECT_FALSE(taps(11, 0.1));
  EXPECT_EQ(World::Find(panel + "Title/Tester")->Get<Image>()->color.a, 0);
}

// Exchange codes.

TEST_F(SettingsTest, ACodePaysOnceAndSaysSo) {
  auto publisher = TestPublisher::Join({{"excode", "true"}});
  OpenSettings();
  Tap(panel + "Code", 0);
  Tap(panel + "Code");
  EXPECT_EQ(publisher->Count("ExCode typed"), 1) << "the second tap is ignored until the answer comes";
  EXPECT_EQ(Balance(CurrencyType::coins), 200);
  EXPECT_EQ(Toasted(), "Here you are! 100 coins");
  publisher->code = "cancel";
  Wait(3);
  Tap(panel + "Code");
  publisher->code = "";
  Tap(panel + "Code");
  EXPECT_EQ(Balance(CurrencyType::coins), 200);
  EXPECT_EQ(Toasted(), "used up");
  Tap(panel + "Close");
  EXPECT_EQ(Text("Screens/DecorateRoomScreen/CurrencyPanel/Coins/Count"), "200");
}

// If the game is killed between the publisher's answer and the save, the player can still use the code.
TEST_F(SettingsTest, ACodeIsUsedUpInTheSaveThatCreditsIt) {
  TemporaryFolder folder, killed;
  Files::UseFolder(folder.path);
  const Json award = ParseJson(R"({"code": "HOME", "Coin": 100, "Goods2": 1})");
  auto state = [] {
    return Concat(Balance(CurrencyType::coins), " coins, ",
                  PlayerInventory::instance()->OwnedCount(BoosterType::BombBooster), " bombs");
  };
  Start();
  std::filesystem::copy(folder.path, killed.path, std::filesystem::copy_options::recursive);
  ExchangeCode::OnSuccess(award);
  EXPECT_EQ(state(), "200 coins, 1 bombs");
  const std::string saved = *Files::Read("preferences");

  for (size_t written : {saved.size() - 1, saved.size()}) {
    std::ofstream(killed.path + "/preferences", std::ios::binary) << saved.substr(0, written);
    WholeGame::SetUp();
    Files::UseFolder(killed.path);
    ExchangeCode::OnSuccess(award);
    EXPECT_EQ(state(), "200 coins, 1 bombs") << written << " of " << saved.size();
  }
}

TEST_F(SettingsTest, ACodeIsWorthWhatItsAwardSays) {
  Start();
  struct {
    const char *award, *gets, *says;
  } cases[] = {
      {R"({"Coin": 100, "Goods1": 1, "Goods6": 90})", "100 coins, 1 disco, 90 minutes",
       "Here you are! 100 coins + Disco ball x1 + Unlimited lives 01:30:00"},
      {R"({"Goods2": 3, "Goods7": 5, "Gold": 9})", "3 bombs", "Here you are! Bomb x3"},
      {R"({"Coin": "7", "Goods3": "2", "Goods4": 1, "Goods5": 4})",
       "7 coins, 2 rockets, 1 hammers, 4 mallets",
       "Here you are! 7 coins + Rocket x2 + Hammer x1 + Mallet x4"},
      {R"({"Coin": "False", "Goods1": false, "Goods2": ""})", "", "Here you are! "},
      {R"({"Coin": 0})", "", "Here you are! 0 coins"},
      {R"({"Coin": -50, "Goods2": -1, "Goods6": 0})", "", "Here you are! 0 coins"},
      {R"({"Coin": 99999999999999999999, "Goods2": 1e300})", "100000000 coins, 2147483647 bombs",
       "Here you are! 100000000 coins + Bomb x2147483647"},
      {R"({"Goods6": "50"})", "50 minutes", "Here you are! Unlimited lives 50:00"},
      {R"({"Goods6": "9e99"})", "1000000000 minutes", "Here you are! Unlimited lives 1491308:04:00:00"},
      {"null", "", "The answer couldn't be read."}};
  auto& inventory = *PlayerInventory::instance();
  for (auto& test : cases) {
    Player().walletManager().SetCurrency(CurrencyType::coins, 0);
    for (auto type :
         {BoosterType::BombBooster, BoosterType::DiscoBooster, BoosterType::VerticalRocketBooster})
      inventory.SetOwned(type, 0);
    for (auto type : {PowerupType::Hammer, PowerupType::PowerHammer}) inventory.SetOwned(type, 0);
    if (auto* lives = inventory.owned.GetItemWithName("FreeEnergyLimited")) *lives = {};

    ExchangeCode::OnSuccess(ParseJson(test.award));
    const double minutes = static_cast<double>(EnergyManager::instance()->limitedEnergyTimespanLeft()) / 6e8;
    std::string gets;
    for (auto [count, what] : {std::pair{Balance(CurrencyType::coins), " coins"},
                               {inventory.OwnedCount(BoosterType::DiscoBooster), " disco"},
                               {inventory.OwnedCount(BoosterType::BombBooster), " bombs"},
                               {inventory.OwnedCount(BoosterType::VerticalRocketBooster), " rockets"},
                               {inventory.OwnedCount(PowerupType::Hammer), " hammers"},
                               {inventory.OwnedCount(PowerupType::PowerHammer), " mallets"},
                               {std::clamp<int64_t>(std::llround(minutes), 0, 1'000'000'000), " minutes"}}) {
      if (count != 0) gets += Concat(gets.empty() ? "" : ", ", count, what);
    }
    EXPECT_EQ(gets, test.gets) << test.award;
    Wait(4);
    EXPECT_EQ(Toasted(), test.says) << test.award;
  }
}

// Ratings.

TEST_F(SettingsTest, ARatingIsAskedForWhenEnoughStagesHavePassed) {
  auto& rates = *RateCallerSettings::instance();
  auto askedAt = [&](int passed) {
    Match3StagesDB::instance()->SetPassedStages(passed);
    rates.OnDialogShow();
  };
  EXPECT_FALSE(rates.ShouldShow(9));
  EXPECT_TRUE(rates.ShouldShow(10));
  askedAt(10);
  rates.ReloadModel();
  EXPECT_FALSE(rates.ShouldShow(14)) << "too soon";
  EXPECT_FALSE(rates.ShouldShow(29));
  EXPECT_TRUE(rates.ShouldShow(30));
  rates.OnUserNotLike();
  EXPECT_TRUE(rates.ShouldShow(30));
  rates.OnUserRated();
  EXPECT_FALSE(rates.ShouldShow(30));

  rates.Reset();
  EXPECT_TRUE(rates.ShouldShow(10));
  EXPECT_TRUE(rates.model->userDoesNotLikeApp) << "that is remembered";
  for (int passed : {10, 30, 60}) askedAt(passed);
  EXPECT_FALSE(rates.ShouldShow(1000)) << "three times are enough";
}

// A rating counts as given only if the page has opened. In this test the system's browser is a small script.
TEST_F(SettingsTest, ThePromptAsksOnlyForWhatCanBeGiven) {
  TemporaryFolder folder;
  const std::string browser = folder.path + "/xdg-open", path = std::getenv("PATH");
  setenv("PATH", folder.path.c_str(), 1);
  std::ofstream(browser) << "#!/bin/sh\n";
  Start();
  std::string sent;
  QvNotificationCenter::instance()->defaultEventDispatcher()->AssignListener(
      typeid(Analytics::RateDialog), [&](Event& event) {
        auto& told = static_cast<Analytics::RateDialog&>(event);
        sent = Concat(told.isLike ? "likes it" : "does not like it", told.isGoingToRate ? ", rates it" : "");
      });
  struct {
    const char *page, *answers, *told;
    bool hasBrowser, hasRated;
  } cases[] = {{"https://store.example/domivo", "No", "does not like it", true, false},
               {"", "Yes Tap", "likes it", true, false},
               {"https://store.example/domivo", "Yes Tap No", "likes it", true, false},
               {"https://store.example/domivo", "Yes Tap Yes", "likes it, rates it", false, false},
               {"https://store.example/domivo", "Yes Tap Yes", "likes it, rates it", true, true}};
  for (auto& test : cases) {
    ConfigBase::instance()->ratePageAddress = test.page;
    std::filesystem::permissions(browser, static_cast<std::filesystem::perms>(test.hasBrowser ? 0700 : 0));
    sent.clear();
    NavigationManager::instance()->Push(World::Find(rating), true);
    std::istringstream answers(test.answers);
    Wait(0.1);
    Tap(rating + "/Look/Panel/Yes", 0.5);
    EXPECT_EQ(Text(rating + "/Look/Panel/Text"), "Are you enjoying Domivo?") << "an early tap is ignored";
    for (std::string answer; answers >> answer;) {
      EXPECT_EQ(TopScreen(), "RatingScreen") << test.answers;
      Tap(rating + (answer == "Tap" ? "/Look/Tap" : "/Look/Panel/" + answer));
    }
    EXPECT_EQ(TopScreen(), "DecorateRoomScreen") << test.answers;
    EXPECT_EQ(sent, test.told) << test.answers;
    const bool& hasRated = RateCallerSettings::instance()->model->userRatedApp;
    for (int i = 0; i < 10000 && hasRated != test.hasRated; ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      Application::RunCalls();
    }
    EXPECT_EQ(hasRated, test.hasRated) << test.answers;
  }
  for (const char* line : {"On Yes", "On No", "Is Done"}) EXPECT_TRUE(Log::Has(line)) << line;
  setenv("PATH", path.c_str(), 1);
}

// The developer's settings.

TEST_F(SettingsTest, AResetBeginsAnewAndLeavesBoosters) {
  TemporaryFolder folder;
  Files::UseFolder(folder.path);
  Start();
  auto state = [] {
    return Concat(Match3StagesDB::instance()->passedStages(), " stages, ", Balance(CurrencyType::coins),
                  " coins, ", Balance(CurrencyType::diamonds), " stars, ",
                  EnergyManager::instance()->ownedPlayCoins(), " lives, ",
                  PlayerInventory::instance()->OwnedCount(BoosterType::BombBooster), " bombs");
  };
  const std::string player = QvUIDPrivate::InstallId(), installation = QvUID::InstallId();
  Match3StagesDB::instance()->SetPassedStages(7);
  Player().walletManager().SetCurrency(CurrencyType::coins, 5000);
  EnergyManager::instance()->SetOwnedPlayCoins(1);
  PlayerInventory::instance()->Add(BoosterType::BombBooster, 2);

  ConfigBase::instance()->isDebug = ConfigBase::instance()->isDebugOnDevice = true;
  Tap("Screens/DecorateRoomScreen/Settings");
  ASSERT_EQ(TopScreen(), "SettingsScreen");
  Files::Write("content-old.pack", "");
  Tap(workshop + "Downloads");
  EXPECT_FALSE(Files::Exists("content-old.pack"));
  Tap(workshop + "Stages");
  EXPECT_EQ(TopScreen(), "StageSelectionScreen");
  InputModule::Key(KeyCode::Back);
  Wait(0.5);
  Tap(workshop + "ResetWithStars");
  EXPECT_EQ(TopScreen(), "TermsOfServiceDialog") << "after a reset, the terms must be accepted again";
  EXPECT_EQ(state(), "0 stages, 100 coins, 1003 stars, 5 lives, 2 bombs");
  const std::string another = QvUIDPrivate::InstallId();
  EXPECT_NE(another, player);

  WholeGame::SetUp();
  Files::UseFolder(folder.path);
  EXPECT_EQ(state(), "0 stages, 100 coins, 1003 stars, 5 lives, 2 bombs") << "at the next start";
  EXPECT_EQ(QvUIDPrivate::InstallId(), another);
  EXPECT_EQ(QvUID::InstallId(), installation);
}

TEST_F(SettingsTest, ATesterBeginsAnewWithHisName) {
  ConfigBase::instance()->isDebug = ConfigBase::instance()->isDebugOnDevice = true;
  Start();
  Match3StagesDB::instance()->SetPassedStages(7);
  const std::string before = QvUIDPrivate::InstallId();
  Tap("Screens/DecorateRoomScreen/Settings");
  Tap(workshop + "Tester");
  ASSERT_EQ(TopScreen(), "ExperimentsScreen");
  auto& field = *World::Find("Dialogs/ExperimentsScreen/Look/Panel/Name")->Get<TextField>();
  EXPECT_EQ(field.text, "You");

  std::vector<Json> heard;
  HearRecords(heard);
  field.SetText("Ann");
  Tap("Dialogs/ExperimentsScreen/Look/Panel/Start");
  EXPECT_EQ(TopScreen(), "SettingsScreen");
  EXPECT_EQ(Match3StagesDB::instance()->passedStages(), 0);
  EXPECT_EQ(Player().GetName(), "Ann");
  EXPECT_NE(QvUIDPrivate::InstallId(), before);
  ASSERT_EQ(heard.size(), 1u);
  const Json& told = heard[0]["attributes"];
  EXPECT_EQ(told["event_type"], "session_start");
  EXPECT_EQ(told["client_type"], "Tester.Ann");
  EXPECT_EQ(told["client_id"], QvUIDPrivate::InstallId());
  EXPECT_EQ(told["session_id"], World::Find<AWSFirehoseAnalytics>()->sessionID());
}

}  // namespace
