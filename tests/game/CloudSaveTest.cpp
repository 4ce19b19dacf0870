// Cloud save as the player sees it: at the splash of a new device, in the settings, and at home after playing
// in another window.
#include "engine/store/Preferences.h"
#include "engine/ui/Label.h"
#include "game/core/AuthoringTool.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/dialogs/InAppPurchaseConfirmScreen.h"
#include "game/home/OwedCoins.h"
#include "game/match3/screens/GameScreen.h"
#include "game/models/Match3Stages.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/rooms/screens/DecorateRoomScreen.h"
#include "game/server/sync/QvSnapshotCloudSync.h"
#include "game/server/sync/SignIn.h"
#include "tests/game/PutOnByHand.h"
#include "tests/game/ThingOfRoom.h"
#include "tests/game/WholeGame.h"
#include "tests/game/sdk/TestPublisher.h"
#include "tests/game/server/Elsewhere.h"
#include "tests/support/Person.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using QvMatch3::Match3StagesDB;

class CloudSave : public WholeGame {
 protected:
  const std::string home = "Screens/DecorateRoomScreen", signInPanel = "Dialogs/TrialSignIn",
                    settings = "Dialogs/InGameSettingsScreen/Look/Panel/";
  TemporaryFolder phone, tablet;
  std::unique_ptr<TestServer> server;
  std::unique_ptr<Person> person;

  bool hasShop = false;  // from the next start on

  bool isFirstEvening() const override { return true; }

  void SetUp() override {
    WholeGame::SetUp();
    server = std::make_unique<TestServer>();
  }
  void TearDown() override {
    person.reset();
    for (const TemporaryFolder* device : {&phone, &tablet}) ExpectOnlyOwnFiles(device->path);
    server.reset();
    WholeGame::TearDown();
  }

  // Starts the game on this device, with this scene.
  void Start(const TemporaryFolder& device, const std::string& scene, bool isLookedAt = false) {
    person.reset();
    WholeGame::SetUp();
    Files::UseFolder(device.path);
    server->Join();
    if (hasShop) TestPublisher::Join({{"iap", "true"}});
    if (scene != "Splash") QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
    person = std::make_unique<Person>(scene, isLookedAt ? 1080 : 108, isLookedAt ? 1920 : 192);
  }
  // All files in the folder are known to the game. An unknown one would stay readable for others after it
  // came back from a backup.
  static void ExpectOnlyOwnFiles(const std::string& folder) {
    Files::UseFolder(folder);
    const std::vector<std::string> own = Files::List("");
    for (auto& entry : std::filesystem::directory_iterator(folder))
      EXPECT_EQ(std::ranges::count(own, entry.path().filename().string()), 1) << entry;
  }
  void WaitForHome() {
    ASSERT_TRUE(person->WaitUntil([&] { return Shows(home + "/Play"); }, 10)) << TopScreen();
    person->Wait(1.5);
  }
  void See(const std::string& path) {
    ASSERT_TRUE(person->WaitUntil([&] { return Shows(path); }, 5)) << path << " below " << TopScreen();
  }
  void Tap(const std::string& path) {
    See(path);
    person->Wait(0.6);
    person->Tap(*World::Find(path));
  }

  // Types the name into the open sign-in panel.
  void SignInAs(const std::string& name) {
    ASSERT_TRUE(person->WaitUntil([&] { return Shows(signInPanel); }, 1));
    person->Wait(0.5);
    person->Type(name);
  }

  static void PlayUpTo(int stage) {
    SettleIn();
    auto& stages = *Match3StagesDB::instance();
    stages.currentStage().model().timesPlayed = 1;
    stages.SetPassedStages(stage);
    stages.currentStage().SetIntroMessageShown(true);
  }
  // All changes are sent meanwhile.
  void LeaveGame() {
    Person::TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
    Person::TellWindow(SDL_WINDOWEVENT_MINIMIZED);
    person->Wait(5);
  }
  static bool Owns(const std::string& thing) {
    return RoomsBackend::instance()->GetRoom("living")->IsOwned(thing);
  }
  static std::string Text(const std::string& path) { return World::Find(path)->Get<Label>()->text; }

  void SignInAtHomeAs(const std::string& name) {
    WaitForHome();
    Tap(home + "/Settings");
    Tap(settings + "SignIn");
    SignInAs(name);
    Tap(signInPanel + "/Look/Panel/SignIn");
    Tap("Dialogs/Dialog/Look/Panel/Ok");
  }

  // A player has passed some stages on the phone, and signs in there.
  void PlayOnPhoneAs(const std::string& name, int stage) {
    Start(phone, "MainUI");
    PlayUpTo(stage);
    SignInAtHomeAs(name);
  }

  // The garage opens when the first room is finished.
  void PlayOnPhoneWithGarageAs(const std::string& name) {
    PlayOnPhoneAs(name, 20);
    RoomsBackend::instance()->GetRoom("living")->SetIsPassed(true);
    LeaveGame();
    Start(phone, "MainUI");
    WaitForHome();
  }

  // Returns the accounts that the server has afterwards.
  std::map<std::string, std::string> PlayOnTo(int stage) {
    PlayUpTo(stage);
    Person::TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
    person->Wait(0.5);
    return server->accounts;
  }

  // Continues on a tablet that has no progress of its own.
  void TakeUpTabletAs(const std::string& name) {
    Start(tablet, "MainUI");
    SettleIn();
    SignInAtHomeAs(name);
    Tap(settings + "Close");
    WaitForHome();
  }

  // Late thanks for a payment open, and behind them the progress from the phone arrives.
  void ThankWhileComes(const std::map<std::string, std::string>& accounts) {
    const int before = Match3StagesDB::instance()->passedStages();
    InAppPurchaseConfirmScreen::Thank(OffersDB::instance()->products.front());
    server->accounts = accounts;
    QvSnapshotCloudSync::instance()->SynchronizeNow();
    person->Wait(1);
    EXPECT_EQ(Match3StagesDB::instance()->passedStages(), before)
        << "the progress waits until the thanks are closed";
    Tap("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap");
  }
};

TEST_F(CloudSave, WhoPlayedElsewhereSignsInBeforeTheFirstMinute) {
  PlayOnPhoneAs("mia", 20);
  person->Wait(0.5);
  EXPECT_EQ(Text(settings + "Player"), "You are signed in as mia");

  server->wayBack = 0.4;
  Start(tablet, "Splash", true);
  Tap("Splash/SignIn");
  SignInAs("mai");
  Tap(signInPanel + "/Look/Panel/SignIn");
  ASSERT_TRUE(person->WaitUntil([] { return TopScreen() == "Dialog"; }, 10));
  person->Wait(0.5);
  EXPECT_EQ(Text("Dialogs/Dialog/Look/Panel/Text"),
            "This account has no progress yet.\nFrom now on, it will keep yours.");
  person->TakePicture("sign-in-mistyped");
  Tap("Dialogs/Dialog/Look/Panel/Ok");
  Tap("Splash/SignIn");
  SignInAs(" Mia ");
  person->TakePicture("sign-in");
  Tap(signInPanel + "/Look/Panel/SignIn");
  person->Wait(0.2);
  EXPECT_EQ(TopScreen(), "SyncGameScreen");
  EXPECT_FALSE(Shows("Dialogs/SyncGameScreen/Look")) << "a quick synchronisation shows nothing";
  person->Wait(0.8);
  person->TakePicture("sync-screen");
  ASSERT_TRUE(person->WaitUntil([] { return TopScreen() == "Dialog"; }, 5));
  person->Wait(0.5);
  EXPECT_EQ(Text("Dialogs/Dialog/Look/Panel/Text"), "You are signed in.");
  person->TakePicture("sign-in-success");
  Tap("Dialogs/Dialog/Look/Panel/Ok");
  person->Wait(0.5);
  EXPECT_FALSE(Shows("Splash/SignIn")) << "a signed-in player doesn't need the button";
  Tap("Splash/Play");
  WaitForHome();
  EXPECT_EQ(Text(home + "/Play/Level/Label"), "Level 21");
  EXPECT_TRUE(RoomsBackend::instance()->GetRoom("living")->IsOwned("rug"));
  person->TakePicture("home-of-new-device");
}

TEST_F(CloudSave, ASistersSignInBringsHerProgressToThisHome) {
  PlayOnPhoneAs("mia", 20);
  QvPlayerSettings::instance()->SetMusicOff(true);
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
  person->Wait(0.5);
  Start(tablet, "MainUI");
  PlayUpTo(3);
  WaitForHome();
  Tap(home + "/Settings");
  for (const char* name : {"tom", "mia", "tom"}) {
    Tap(settings + "SignIn");
    SignInAs(name);
    Tap(signInPanel + "/Look/Panel/SignIn");
    Tap("Dialogs/Dialog/Look/Panel/Ok");
    person->Wait(0.5);
    EXPECT_EQ(Text(settings + "Player"), Concat("You are signed in as ", name));
    const bool isMia = std::string(name) == "mia";
    EXPECT_EQ(Match3StagesDB::instance()->passedStages(), isMia ? 20 : 3);
    EXPECT_EQ(ConfigBase::instance()->masterMixer->Get("MusicVolume"), isMia ? AudioMixer::silence : 0)
        << "mia has switched the music off, and tom hasn't";
  }
  server->hasNetwork = false;
  Tap(settings + "SignIn");
  SignInAs("mia");
  Tap(signInPanel + "/Look/Panel/SignIn");
  ASSERT_TRUE(person->WaitUntil([] { return TopScreen() == "Dialog"; }, 5));
  EXPECT_EQ(Text("Dialogs/Dialog/Look/Panel/Text"), "That did not work.\nYou are signed in as before.");
  Tap("Dialogs/Dialog/Look/Panel/Ok");
  EXPECT_EQ(Match3StagesDB::instance()->passedStages(), 3);
}

// The other window spends stars, then this one comes to the front.
TEST_F(CloudSave, TheHomeShowsWhatTheOtherWindowDid) {
  PlayOnPhoneAs("mia", 20);
  Tap(settings + "Close");
  WaitForHome();
  auto stars = [&] { return Text(home + "/CurrencyPanel/Stars/Count"); };
  EXPECT_EQ(stars(), "3");
  const auto asItWas = server->accounts;
  QvPlayerSettings::instance()->walletManager().BuyItem(2, CurrencyType::diamonds);
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
  person->Wait(0.5);
  const auto asItIs = std::exchange(server->accounts, asItWas);
  ASSERT_NE(asItIs, asItWas) << "pending changes are sent at once";

  TakeUpTabletAs("mia");
  EXPECT_EQ(stars(), "3");
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
  person->Wait(5);
  server->accounts = asItIs;
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
  person->Wait(1);
  EXPECT_EQ(stars(), "1");
  WaitForHome();
}

// The game was left open, with something in front of the home, while the player furnished a room on another
// device. Whatever the player does first after coming back, nothing is lost on either device, and the home
// has its buttons.
TEST_F(CloudSave, ADeviceThatWasLeftOpenTakesNothingBack) {
  PlayOnPhoneWithGarageAs("mia");
  const std::string garage = "Screens/AssembleCarScreen";
  auto back = [&] { person->Key(SDLK_ESCAPE); };
  struct {
    const char* thing;
    std::function<void()> open, goHome;
  } cases[] = {
      {"sofa", [&] { Tap(home + "/Settings"); }, back},
      {"lamp", [&] { Tap(home + "/DailyGifts"); }, back},
      {"table", [&] { Tap(home + "/Play"); }, back},
      {"plant", [&] { back(); }, back},  // asks whether to leave the game
      {"shelf", [&] { Tap(home + "/Rooms"); }, back},
      {"painting", [&] { Tap(home + "/Garage/Open"); }, [&] { Tap(garage + "/House"); }},
      {"armchair",
       [&] {
         Tap(home + "/Play");
         Tap("Dialogs/PreGameDialog/Look/Panel/Play");
         See("Screens/GameScreen/Menu/Gear");
       },
       back},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.thing);
    c.open();
    person->Wait(1);
    Person::TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
    person->Wait(5);
    Elsewhere::Furnish(*server, c.thing);
    Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    person->Wait(1);
    auto* player = QvPlayerSettings::instance();
    player->SetMusicOff(!player->isMusicOff());
    for (int tries = 0; tries < 5 && !Shows(home + "/Play"); ++tries) {
      c.goHome();
      person->Wait(2);
    }
    WaitForHome();
    EXPECT_TRUE(Owns(c.thing));
    EXPECT_TRUE(Shows(home + "/Settings") && Shows(home + "/Rooms"));
  }
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
  person->Wait(1);

  Start(tablet, "MainUI");
  SettleIn();
  SignInAtHomeAs("mia");
  for (auto& c : cases) EXPECT_TRUE(Owns(c.thing)) << c.thing;
}

// A stage was won on the phone, whose progress is kept, and a sofa was bought on the tablet.
TEST_F(CloudSave, TheHomeShowsAtOnceWhatOnlyTheOtherDeviceHad) {
  PlayOnPhoneAs("mia", 20);
  Tap(settings + "Close");
  WaitForHome();
  const auto isSofaSeen = [] {
    const auto* room = DecorateRoomScreen::instance()->scene();
    return room && room->GetBehaviour("sofa")->activeVariation()->object().active();
  };
  EXPECT_FALSE(isSofaSeen());
  Match3StagesDB::instance()->SetPassedStages(21);
  Elsewhere::Furnish(*server, "sofa");
  QvSnapshotCloudSync::instance()->SynchronizeNow();
  person->Wait(1);
  EXPECT_TRUE(isSofaSeen());
  WaitForHome();
  EXPECT_EQ(Match3StagesDB::instance()->passedStages(), 21);
}

// The old room is gone, and the new one waits until the server has answered once more.
TEST_F(CloudSave, AHomeThatWaitsForTheServerShowsTheHouse) {
  PlayOnPhoneAs("mia", 20);
  Tap(settings + "Close");
  WaitForHome();
  OpenScreen("DailyGiftsScreen");
  person->Wait(1);
  Elsewhere::Furnish(*server, "sofa");
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
  person->Wait(1);
  EXPECT_TRUE(Owns("sofa"));
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
  server->wayBack = 1;
  person->Key(SDLK_ESCAPE);
  person->Wait(1);
  EXPECT_EQ(TopScreen(), "SyncGameScreen");
  EXPECT_TRUE(Shows("Garden"));
  WaitForHome();
}

// On the way, without a network, the player begins a stage on the phone and leaves it again. Meanwhile, coins
// are spent on the tablet.
TEST_F(CloudSave, AStageThatWasNotWonTakesNothingBack) {
  PlayOnPhoneAs("mia", 20);
  Tap(settings + "Close");
  WaitForHome();
  server->hasNetwork = false;
  Tap(home + "/Play");
  Tap("Dialogs/PreGameDialog/Look/Panel/Play");
  See("Screens/GameScreen/Menu/Gear");
  person->Key(SDLK_ESCAPE);
  WaitForHome();
  LeaveGame();
  server->hasNetwork = true;
  Elsewhere::Save<ProtoModels::PlayerModel>(*server, "player.bytes", [](auto& player) { player.coins = 7; });
  Start(phone, "MainUI");
  WaitForHome();
  EXPECT_EQ(QvPlayerSettings::instance()->walletManager().CurrencyCount(CurrencyType::coins), 7);
}

// The player begins a stage before the network is there. The newer progress that then comes from the tablet
// doesn't include the start, so the life is back, and isn't given back once more.
TEST_F(CloudSave, AStageThatBeganWithOldProgressCostsNothing) {
  PlayOnPhoneAs("mia", 20);
  Tap(settings + "Close");
  WaitForHome();
  auto& lives = *EnergyManager::instance();
  for (const bool isLost : {false, true}) {
    SCOPED_TRACE(isLost ? "lost" : "left before the first move");
    const std::string thing = isLost ? "sofa" : "lamp";
    lives.SetOwnedPlayCoins(3);
    QvSnapshotCloudSync::instance()->SynchronizeNow();
    person->Wait(0.5);
    server->hasNetwork = false;
    Tap(home + "/Play");
    Tap("Dialogs/PreGameDialog/Look/Panel/Play");
    See("Screens/GameScreen/Menu/Gear");
    EXPECT_EQ(lives.ownedPlayCoins(), 2);
    server->hasNetwork = true;
    Elsewhere::Furnish(*server, thing);
    Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    person->Wait(1);
    EXPECT_EQ(lives.ownedPlayCoins(), 3);

    if (isLost) FindScreen<QvMatch3::GameScreen>()->stage()->stage().state.hammersUsed = 1;
    person->Key(SDLK_ESCAPE);
    if (isLost) Tap("Dialogs/ExitGameConfirmDialog/Look/Panel/Leave");
    EXPECT_EQ(TopScreen(), "DecorateRoomScreen") << "the home shows the new thing first";
    WaitForHome();
    EXPECT_TRUE(Owns(thing));
    EXPECT_EQ(lives.ownedPlayCoins(), 3);
  }
}

// Each start leads to the rooms, so after an evening in the garage it saves another index than was saved
// last.
TEST_F(CloudSave, AStartAfterAnEveningInTheGarageTakesNothingBack) {
  PlayOnPhoneWithGarageAs("mia");
  Tap(home + "/Garage/Open");
  See("Screens/AssembleCarScreen/House");
  LeaveGame();
  Elsewhere::Furnish(*server, "sofa");
  Start(phone, "MainUI");
  WaitForHome();
  EXPECT_TRUE(Owns("sofa"));
}

// The game was killed during the payment, or the publisher's answer arrives when the player comes back.
TEST_F(CloudSave, ALatePaymentTakesNothingBack) {
  PlayOnPhoneAs("mia", 20);
  Tap(settings + "Close");
  WaitForHome();
  auto coins = [] {
    return QvPlayerSettings::instance()->walletManager().CurrencyCount(CurrencyType::coins);
  };
  const int64_t before = coins();
  hasShop = true;
  const std::string thanks = "Dialogs/InAppPurchaseConfirmScreen";
  int64_t bought = 0;
  for (const char* thing : {"sofa", "lamp"}) {
    LeaveGame();
    Elsewhere::Furnish(*server, thing);
    Preferences::SetText("product_owed", "coins1");
    if (thing == std::string("sofa")) {
      Preferences::Save();
      Start(phone, "MainUI");
    } else {
      Person::TellWindow(SDL_WINDOWEVENT_RESTORED);
      Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    }
    Tap(thanks + "/Look/Thanks/Tap");
    WaitForHome();
    EXPECT_TRUE(Owns(thing));
    EXPECT_GT(coins(), before + bought) << thing;
    bought = coins() - before;
  }
}

// The phone was put away during a celebration. When the player comes back, the gifts are given before the
// server has answered.
TEST_F(CloudSave, GiftsThatComeLateTakeNothingBack) {
  PlayOnPhoneAs("mia", 20);
  Tap(settings + "Close");
  auto win = [&] {
    Tap(home + "/Play");
    Tap("Dialogs/PreGameDialog/Look/Panel/Play");
    See("Screens/GameScreen/Menu/Gear");
    AuthoringTool::Open();
    person->Letter('w');
    ASSERT_TRUE(person->WaitUntil([] { return Shows("Dialogs/WinScreen"); }, 40));
    Person::LetGo('w');
    person->Wait(3);  // until it can be tapped
  };
  auto complete = [&] {
    for (auto& thing : RoomsBackend::instance()->GetRoom("living")->room->visualObjects)
      thing->isOwned = true;
    DecorateRoomScreen::instance()->Enter();
    See("Dialogs/WellDoneScreen");
  };
  const std::function<void()> celebrations[] = {win, complete};
  int stages = 20;
  for (auto& celebrate : celebrations) {
    celebrate();
    Person::TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
    person->Wait(0.1);
    stages += 5;
    Elsewhere::Save<ProtoModels::Match3Stages>(*server, "st.bytes",
                                               [&](auto& progress) { progress.passedStages = stages; });
    server->wayBack = 4;
    Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    if (Shows("Dialogs/WinScreen")) person->Tap(*World::Find("Dialogs/WinScreen"));
    ASSERT_TRUE(person->WaitUntil([] { return TopScreen() == "GiftBoxScreen"; }, 5)) << TopScreen();
    person->Wait(10);
    server->wayBack = 0;
    EXPECT_EQ(Match3StagesDB::instance()->passedStages(), stages);
    for (int tries = 0; tries < 8 && !Shows(home + "/Play"); ++tries) {
      person->Key(SDLK_ESCAPE);
      person->Wait(2);
    }
    WaitForHome();
  }
}

// The other device has paid the coins of the win, so this one doesn't.
TEST_F(CloudSave, AWinThatIsCelebratedOnTwoDevicesPaysOnce) {
  PlayOnPhoneAs("mia", 20);
  Tap(settings + "Close");
  Tap(home + "/Play");
  Tap("Dialogs/PreGameDialog/Look/Panel/Play");
  See("Screens/GameScreen/Menu/Gear");
  person->Wait(1);
  const auto& wallet = QvPlayerSettings::instance()->walletManager();
  const int64_t before = wallet.CurrencyCount(CurrencyType::coins);
  AuthoringTool::Open();
  person->Letter('w');
  ASSERT_TRUE(person->WaitUntil([] { return Match3StagesDB::instance()->passedStages() == 21; }, 2));
  Person::LetGo('w');
  const auto stage = FindScreen<QvMatch3::GameScreen>()->stage();

  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
  person->Wait(0.1);
  const int64_t paid = Elsewhere::PayCoinsOfWin(*server);
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
  ASSERT_TRUE(person->WaitUntil(
      [&] {
        person->Tap({540, 1500});
        return Shows("Dialogs/WinScreen");
      },
      40));
  EXPECT_GT(paid, 50) << "the moves that were left pay coins, too";
  EXPECT_EQ(paid, 50 + stage->stage().game().additionalCoins());
  EXPECT_EQ(QvPlayerSettings::instance()->walletManager().CurrencyCount(CurrencyType::coins), before + paid);
}

TEST_F(CloudSave, APurchaseEndsWithTheRoomThatItWasFor) {
  PlayOnPhoneAs("mia", 20);
  const auto asItWas = server->accounts, asItIs = PlayOnTo(21);
  server->accounts = asItWas;
  TakeUpTabletAs("mia");
  for (const bool isPaid : {false, true}) {
    ASSERT_TRUE(ThingOfRoom::Button("sofa"));
    person->Tap(*ThingOfRoom::Button("sofa"));
    person->Wait(1);
    if (isPaid) ThingOfRoom::DragStar(*person);
    person->Wait(0.1);
    EXPECT_EQ(Shows(home + "/Star"), isPaid);
    if (isPaid) {
      Person::TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
      person->Wait(0.1);
      Elsewhere::Furnish(*server, "lamp");
      Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    } else {
      ThankWhileComes(asItIs);
    }
    WaitForHome();
    EXPECT_EQ(Match3StagesDB::instance()->passedStages(), 21);
    EXPECT_EQ(Owns("lamp"), isPaid);
    for (const char* rest : {"/Purchase", "/TutorialHand", "/Looks", "/Star"})
      EXPECT_FALSE(Shows(home + rest)) << rest;
  }
}

// The game starts with the thanks for a late payment. The player leaves it like that, and goes on to the next
// room on the other device.
TEST_F(CloudSave, TheNextRoomMayComeBehindTheThanks) {
  PlayOnPhoneWithGarageAs("mia");
  LeaveGame();
  hasShop = true;
  Preferences::SetText("product_owed", "coins1");
  Preferences::Save();
  Start(phone, "MainUI");
  const std::string thanks = "Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap";
  See(thanks);
  LeaveGame();
  Elsewhere::Save<ProtoModels::RoomDecoration>(*server, "r.bytes",
                                               [](auto& rooms) { rooms.selectedRoomIndex = 1; });
  Person::TellWindow(SDL_WINDOWEVENT_RESTORED);
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
  person->Wait(1);
  Tap(thanks);
  WaitForHome();
  EXPECT_EQ(RoomsDB::instance()->ActiveRoom()->name, "bedroom");
}

// A thing is being bought. Just when the thanks for a late payment cover that, progress with another room
// comes.
TEST_F(CloudSave, TheNextRoomMayComeWhileTheThanksFadeIn) {
  PlayOnPhoneWithGarageAs("mia");
  QvPlayerSettings::instance()->walletManager().SetCurrency(CurrencyType::diamonds, 3);
  QvSnapshotCloudSync::instance()->SynchronizeNow();
  for (int i = 1; i <= 5; ++i) {
    SCOPED_TRACE(i);
    const std::string thing = i % 2 ? "sofa" : "walls";
    ASSERT_TRUE(person->WaitUntil([&] { return ThingOfRoom::Button(thing); }));
    person->Tap(*ThingOfRoom::Button(thing));
    Elsewhere::Save<ProtoModels::RoomDecoration>(*server, "r.bytes",
                                                 [&](auto& rooms) { rooms.selectedRoomIndex = i % 2; });
    Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    person->Wait(0.3 + 0.05 * i);
    InAppPurchaseConfirmScreen::Thank(OffersDB::instance()->products.front());
    person->Wait(1);
    Tap("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap");
    WaitForHome();
    EXPECT_EQ(RoomsDB::instance()->ActiveRoom()->name, i % 2 ? "bedroom" : "living");
  }
}

// They don't belong to the home, which shows the newer progress when they have closed.
TEST_F(CloudSave, TheSettingsAndTheShopMayStayOpenWhenNewerProgressHasCome) {
  hasShop = true;
  PlayOnPhoneWithGarageAs("mia");
  const struct {
    std::string button, screen, thing;
  } cases[] = {{"/Settings", "InGameSettingsScreen", "sofa"},
               {"/CurrencyPanel/Coins", "CurrencyPurchaseDialog", "lamp"}};
  for (auto& c : cases) {
    Tap(home + c.button);
    person->Wait(1);
    ASSERT_EQ(TopScreen(), c.screen);
    InAppPurchaseConfirmScreen::Thank(OffersDB::instance()->products.front());
    person->Wait(1);
    Elsewhere::Furnish(*server, c.thing);
    Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    person->Wait(1);
    EXPECT_TRUE(Owns(c.thing));
    Tap("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap");
    person->Wait(1);
    EXPECT_EQ(TopScreen(), c.screen);
    person->Key(SDLK_ESCAPE);
    WaitForHome();
  }
}

// The garage asks which part comes next. The thanks for a late payment open in front, and behind them comes
// progress with another car.
TEST_F(CloudSave, AQuestionEndsWithItsCar) {
  PlayOnPhoneWithGarageAs("mia");
  RoomsBackend::instance()->GetRoom("roadster")->GetVisualObject("Engine")->visualObject->isOwned = true;
  RoomsBackend::instance()->Save();
  QvSnapshotCloudSync::instance()->SynchronizeNow();
  Tap(home + "/Garage/Open");
  Tap("Screens/AssembleCarScreen/Tasks");
  See("Dialogs/CompletionDialog/Look/Panel/Row");
  InAppPurchaseConfirmScreen::Thank(OffersDB::instance()->products.front());
  person->Wait(1);
  Elsewhere::Save<ProtoModels::RoomDecoration>(*server, "r.bytes",
                                               [](auto& rooms) { rooms.selectedRoomIndex = 1; });
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
  person->Wait(1);
  Tap("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap");
  person->Wait(1);
  EXPECT_FALSE(Shows("Dialogs/CompletionDialog"));
  See("Screens/AssembleCarScreen/Play");
}

// A thing that opens by itself waits for its turn among the home's buttons, which appear one after another.
TEST_F(CloudSave, ProgressThatComesWhileTheButtonsAppearEndsAPurchase) {
  PlayOnPhoneAs("mia", 20);
  Tap(settings + "Close");
  WaitForHome();
  for (const char* thing : {"walls", "window"})
    RoomsBackend::instance()->GetRoom("living")->GetVisualObject(thing)->visualObject->isOwned = false;
  RoomsBackend::instance()->Save();
  auto& sync = *QvSnapshotCloudSync::instance();
  sync.SynchronizeNow();
  for (int i = 1; i <= 10; ++i) {
    OpenScreen("DailyGiftsScreen");
    person->Wait(1);
    Elsewhere::Furnish(*server, "sofa");
    person->Key(SDLK_ESCAPE);
    person->Wait(0.05 * i);
    sync.SynchronizeNow();
    person->Wait(3);
    EXPECT_EQ(sync.timesReplaced(), i);
    EXPECT_TRUE(Shows(ThingOfRoom::purchase));
  }
}

// On the other device, the player has gone on to the next room. This comes while the buttons of the old room
// appear, and the player has already opened something else.
TEST_F(CloudSave, AnotherRoomMayComeWhileTheButtonsAppear) {
  PlayOnPhoneWithGarageAs("mia");
  for (int i = 1; i <= 10; ++i) {
    OpenScreen("DailyGiftsScreen");
    person->Wait(1);
    Elsewhere::Save<ProtoModels::RoomDecoration>(*server, "r.bytes",
                                                 [&](auto& rooms) { rooms.selectedRoomIndex = i % 2; });
    Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    person->Wait(0.03 * i);
    person->Key(SDLK_ESCAPE);
    person->Wait(0.1);
    OpenScreen("DailyGiftsScreen");
    person->Wait(1);
    person->Key(SDLK_ESCAPE);
    WaitForHome();
    EXPECT_EQ(RoomsDB::instance()->ActiveRoom()->name, i % 2 ? "bedroom" : "living");
  }
}

// In the second case, the player opens the settings before the garage has shown everything again.
TEST_F(CloudSave, APartThatIsPutOnEndsWithItsCar) {
  PlayOnPhoneAs("mia", 20);
  RoomsBackend::instance()->GetRoom("living")->SetIsPassed(true);
  RoomsBackend::instance()->GetRoom("roadster")->GetVisualObject("Engine")->visualObject->isOwned = true;
  const auto asItWas = PlayOnTo(21), asItIs = PlayOnTo(22);
  server->accounts = asItWas;
  TakeUpTabletAs("mia");
  const std::string garage = "Screens/AssembleCarScreen", tasks = "Dialogs/CompletionDialog/Look/Panel/Row";
  Tap(home + "/Garage/Open");
  for (const bool opensSettings : {false, true}) {
    Tap(garage + "/Tasks");
    ASSERT_TRUE(person->WaitUntil([&] { return Shows(tasks); }));
    person->Wait(0.6);
    person->Tap(*World::Find(tasks)->children()[1]);
    person->Wait(0.5);
    person->Press(floorOfGarage);  // then the worn wheel is unscrewed, and can be taken
    person->Wait(1.1);
    person->Release(floorOfGarage);
    ASSERT_TRUE(person->WaitUntil([&] { return Shows(garage + "/Hands"); }));
    if (opensSettings) {
      QvSnapshotCloudSync::instance()->SynchronizeNow();
      InAppPurchaseConfirmScreen::Thank(OffersDB::instance()->products.front());
      Tap("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap");
      OpenModal("InGameSettingsScreen");
      Elsewhere::Furnish(*server, "lamp");
      QvSnapshotCloudSync::instance()->SynchronizeNow();
    } else {
      ThankWhileComes(asItIs);
    }
    ASSERT_TRUE(person->WaitUntil([&] { return Match3StagesDB::instance()->passedStages() == 22; }));
    person->Wait(2);
    EXPECT_EQ(Owns("lamp"), opensSettings);
    Tap(garage + "/Tasks");
    for (const char* open : {"/Hands", "/Words", "/Colours", "/TutorialHand"})
      EXPECT_FALSE(Shows(garage + open)) << open;
    person->Key(SDLK_ESCAPE);
  }
}

// The tablet was left in the lives dialog. A life grows back while the player goes on playing on the phone.
TEST_F(CloudSave, NoStageIsOfferedWhileNewerProgressIsOnItsWay) {
  PlayOnPhoneAs("mia", 20);
  EnergyManager::instance()->SetOwnedPlayCoins(0);
  const auto asItWas = PlayOnTo(21), asItIs = PlayOnTo(22);
  server->accounts = asItWas;
  TakeUpTabletAs("mia");
  Tap(home + "/Play");
  Tap("Dialogs/PreGameDialog/Look/Panel/Play");
  EXPECT_EQ(TopScreen(), "OutOfLivesDialog");
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
  person->Wait(0.5);
  person->clock.seconds += 5 * 60;
  server->accounts = asItIs;
  server->wayBack = 1;
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
  EXPECT_FALSE(person->WaitUntil([] { return TopScreen() == "PreGameDialog"; }, 5));
  EXPECT_EQ(Match3StagesDB::instance()->passedStages(), 22);
  WaitForHome();
}

// The phone was closed in the middle of a win's celebration.
TEST_F(CloudSave, TheNextHomePaysTheCoinsOfAWinAndThatIsNoNews) {
  PlayOnPhoneAs("mia", 20);
  OwedCoins::Add(50);
  Person::TellWindow(SDL_WINDOWEVENT_FOCUS_LOST);
  person->Wait(0.5);

  auto coins = [] {
    return QvPlayerSettings::instance()->walletManager().CurrencyCount(CurrencyType::coins);
  };
  Start(tablet, "Splash");
  Tap("Splash/SignIn");
  SignInAs("mia");
  Tap(signInPanel + "/Look/Panel/SignIn");
  Tap("Dialogs/Dialog/Look/Panel/Ok");
  Tap("Splash/Play");
  WaitForHome();
  EXPECT_EQ(coins(), 150);
  Tap(home + "/Settings");
  person->Wait(3);
  EXPECT_FALSE(QvSnapshotCloudSync::instance()->haveLocalChanges()) << "the player has done nothing yet";

  Start(phone, "MainUI");
  WaitForHome();
  EXPECT_EQ(coins(), 150) << "the phone has also paid them, and only once";
}

TEST_F(CloudSave, NobodyWaitsForAServerThatIsNotThere) {
  auto timeToHome = [&](bool isSignedIn) {
    Start(phone, "MainUI");
    server->hasNetwork = false;
    EXPECT_EQ(QvSnapshotCloudSync::syncNeeded(), isSignedIn);
    const double start = person->clock.seconds;
    EXPECT_TRUE(person->WaitUntil([&] { return Shows(home + "/Play"); }, 10));
    return person->clock.seconds - start;
  };
  Start(phone, "MainUI");
  PlayUpTo(5);
  const double alone = timeToHome(false);
  {
    const SavedTogether signIn;
    Account{LoginProvider::FacebookLogin, "mia"}.SignInto(*QvPlayerSettings::instance()->Model());
    QvPlayerSettings::instance()->SetCanCloudSync(true);
  }
  EXPECT_NEAR(timeToHome(true), alone, 0.1);

  Start(tablet, "Splash");
  server->hasNetwork = true;
  server->fate = [](const std::string&) { return TestServer::RequestLost; };
  Tap("Splash/SignIn");
  SignInAs("mia");
  Tap(signInPanel + "/Look/Panel/SignIn");
  Tap("Dialogs/SyncGameScreen/Look/Panel/Close");
  Tap("Splash/Play");
  EXPECT_TRUE(person->WaitUntil([&] { return Shows(home); }, 1));
}

}  // namespace
