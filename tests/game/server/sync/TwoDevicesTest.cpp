// A player continues where the other device stopped, and nothing may get in the way.
#include "engine/store/Preferences.h"
#include "engine/ui/InputModule.h"
#include "game/core/Ticks.h"
#include "game/persistence/MinorNews.h"
#include "tests/game/server/sync/Devices.h"
#include "tests/support/KilledWriter.h"

namespace {

class TwoDevices : public Devices {
 protected:
  // The phone has won once and is closed. The tablet is open, and has the phone's progress.
  void BeginOnBoth() {
    Open(phone);
    Win("first");
    SignInAs("mia");
    Close();
    Open(tablet);
    SignInAs("mia");
  }

  // Puts something in front of the home: a stage, or a dialog.
  Object& Cover() {
    Object* stage = World::Create("Stage");
    QvMatch3::NavigationManager::instance()->Push(stage, false);
    return *stage;
  }
  static void Uncover(Object& stage) { QvMatch3::NavigationManager::instance()->Remove(&stage, true); }

  // Opens the phone while the tablet has more progress.
  Object& OpenStageBeforeTheAnswerComes(double seconds = 10) {
    BeginOnBoth();
    Win("elsewhere");
    Close();
    server->wayBack = 2;  // for each of three answers: the sync screen does not wait that long
    Open(phone);
    Object& stage = Cover();
    Wait(seconds);
    server->wayBack = 0;
    return stage;
  }

  // The phone was left open while the player bought something on the tablet. Returns the accounts from then
  // on.
  std::map<std::string, std::string> BuyElsewhere(const std::string& name) {
    BeginOnBoth();
    const auto before = server->accounts;
    Buy(name);
    Close();
    auto after = std::exchange(server->accounts, before);
    Open(phone);
    return after;
  }

  // Credits a payment as the game does when it learns of it later.
  static void PayLate() {
    const MinorNews paid;
    Player().walletManager().AddCurrency(CurrencyType::coins, 1000);
    Player().AddPurchase({.coins = 1000, .purchasedSomething = true, .productId = "coins1", .timeUtc = 1});
  }

  // Both devices and the server are as new.
  void StartOver() {
    for (const Device* device : {&phone, &tablet}) {
      for (auto& entry : std::filesystem::directory_iterator(device->folder.path))
        std::filesystem::remove_all(entry);
    }
    server->accounts.clear();
  }

  int CountUploads() const { return static_cast<int>(std::ranges::count(server->asked, "cs/update")); }

  std::shared_ptr<ProtoModels::CloudSyncData> Stored() const {
    std::shared_ptr<ProtoModels::CloudSyncData> snapshot;
    ProtoIO::LoadFromByteStream(server->accounts.begin()->second, snapshot);
    return snapshot;
  }
  void Store(const ProtoModels::CloudSyncData& snapshot) {
    server->accounts.begin()->second = *ProtoIO::SerializeToByteArray(snapshot);
  }
  // The stored snapshot then looks as if another version of the game had sent it.
  void RemoveCounts() {
    auto snapshot = Stored();
    ProtoModelExtensions::GetFile(snapshot.get(), "changes")->key = "unknown";
    Store(*snapshot);
  }
  // The device is updated from a version that didn't count.
  void ForgetCounts(const Device& device) {
    Switch(device);
    std::shared_ptr<ProtoModels::SnapshotSyncInfo> info;
    ASSERT_TRUE(ProtoIO::LoadFromFileLocal("snapshotSync.bytes", info));
    info->serverSentGuid = {};
    ASSERT_TRUE(ProtoIO::SaveToFile("snapshotSync.bytes", info.get()));
    Kill();
  }
  void UpdateBoth() {
    for (const Device* device : {&phone, &tablet}) ForgetCounts(*device);
    RemoveCounts();
  }
};

TEST_F(TwoDevices, WhatIsDoneOnOneIsThereOnTheOther) {
  Open(phone);
  Win("first");
  EXPECT_FALSE(Sync().haveLocalChanges()) << "without a sign-in there is nothing to send";
  SignInAs("mia");
  EXPECT_EQ(SignIn::instance()->outcome(), SignIn::Outcome::Success);
  EXPECT_EQ(DoneOnServer(), Things{"first"});
  Win("second");
  Player().SetMusicOff(true);
  Close();
  EXPECT_EQ(DoneOnServer(), (Things{"first", "second"})) << "closing the game sends all changes";

  Open(tablet);
  SignInAs("mia");
  EXPECT_EQ(Done(), (Things{"first", "second"}));
  EXPECT_EQ(Coins(), 200);
  EXPECT_TRUE(Player().isMusicOff());
  Win("third");
  Close();

  Open(phone);
  EXPECT_EQ(Done(), (Things{"first", "second", "third"}));
  EXPECT_EQ(Account::Of(*Player().Model()).userId, "mia");
}

TEST_F(TwoDevices, ChangesAreSentAfterAWhileAndFailuresLater) {
  BeginOnBoth();
  const int before = CountUploads();
  Wait(100);
  EXPECT_EQ(CountUploads(), before) << "there was nothing to send";
  Win("second");
  Wait(20);
  Win("third");
  Wait(9);
  EXPECT_EQ(CountUploads(), before);
  Wait(3);
  EXPECT_EQ(CountUploads(), before + 1) << "half a minute after the first change";

  server->fate = [](const std::string&) { return TestServer::Refused; };
  Win("fourth");
  Wait(32);
  server->fate = [](const std::string&) { return TestServer::Arrives; };
  Wait(115);
  EXPECT_EQ(CountUploads(), before + 1);
  Wait(10);
  EXPECT_EQ(CountUploads(), before + 2);
  EXPECT_EQ(DoneOnServer().size(), 4u);
}

TEST_F(TwoDevices, TheServerIsAskedAfterAnAbsence) {
  Open(phone);
  EXPECT_FALSE(QvSnapshotCloudSync::syncNeeded()) << "nobody is signed in";
  World::TellFocused(false);
  EXPECT_FALSE(QvSnapshotCloudSync::syncNeeded());
  SignInAs("mia");
  EXPECT_FALSE(QvSnapshotCloudSync::syncNeeded());
  World::TellFocused(true);
  EXPECT_FALSE(QvSnapshotCloudSync::syncNeeded());
  World::TellFocused(false);
  EXPECT_TRUE(QvSnapshotCloudSync::syncNeeded());
  QvSnapshotCloudSync::StopSyncNeeded();
  clock.startTicks += 30 * Ticks::perMinute;
  EXPECT_FALSE(QvSnapshotCloudSync::syncNeeded());
  clock.startTicks += 1;
  EXPECT_TRUE(QvSnapshotCloudSync::syncNeeded());
}

// Stars that were spent in another window are gone in this one soon after it gets the focus.
TEST_F(TwoDevices, TheOtherWindowsDeedsAreThereASecondAfterTheFocus) {
  const auto asItIs = BuyElsewhere("a sofa");
  EXPECT_EQ(Done(), Things{"first"});
  World::TellFocused(false);
  Wait(60);
  server->accounts = asItIs;
  World::TellFocused(true);
  Wait(1);
  EXPECT_EQ(Done(), (Things{"first", "a sofa"}));
  EXPECT_EQ(Coins(), 140);
  EXPECT_EQ(home->timesTaken, 1) << "the home shows it";
  EXPECT_FALSE(World::Find("SyncGameScreen")->active()) << "the sync screen stays hidden";
}

// The focus ends the request that is under way, but the home still waits for an answer.
TEST_F(TwoDevices, AFocusWhileTheHomeWaitsLetsNobodyInEarly) {
  BeginOnBoth();
  Win("elsewhere");
  Close();
  server->wayBack = 0.7;
  Switch(phone);
  home->Enter();
  Wait(0.5);
  World::TellFocused(true);
  ASSERT_TRUE(FramesUntil([&] { return home->isThere; }, 10));
  EXPECT_EQ(Done(), (Things{"first", "elsewhere"}));
}

// The phone was left open, and the player furnishes a room on the tablet. Back at the phone, the newer state
// is taken immediately, even during a stage. Changes that don't count in a conflict may come first: a late
// payment, or the music that the player switches off. The phone may also have no network for a moment.
TEST_F(TwoDevices, APlayerWhoComesBackFindsTheNewerState) {
  struct {
    const char* what;
    std::function<void()> change;
    int64_t coins;
    double wayBack = 0, offline = 0;  // seconds
  } cases[] = {{"nothing", [] {}, 140},
               {"nothing, and the network comes later", [] {}, 140, 0, 2},
               {"a payment", PayLate, 1140},
               {"the music", [] { Player().SetMusicOff(true); }, 140},
               {"a payment that is sent first", PayLate, 1140, 3}};
  for (auto& c : cases) {
    SCOPED_TRACE(c.what);
    const auto asItIs = BuyElsewhere("a sofa");
    Object& stage = Cover();
    World::TellFocused(false);
    Wait(60);
    server->accounts = asItIs;
    server->wayBack = c.wayBack;
    server->hasNetwork = c.offline == 0;
    World::TellFocused(true);
    c.change();
    Wait(c.offline);
    server->hasNetwork = true;
    Wait(1 + 3 * c.wayBack + c.offline);
    server->wayBack = 0;
    EXPECT_EQ(Done(), (Things{"first", "a sofa"}));
    EXPECT_EQ(Coins(), c.coins);
    EXPECT_EQ(Player().isMusicOff(), c.what == std::string("the music"));
    Uncover(stage);
    Close();
    Open(tablet);
    EXPECT_EQ(Done(), (Things{"first", "a sofa"}));
    EXPECT_EQ(Coins(), c.coins);
    Close();
    StartOver();
  }
}

// The phone stays in front and awake while the player furnishes a room on the tablet. Without a network, it
// waits longer and longer before it tries again.
TEST_F(TwoDevices, AGameThatStayedInFrontAsksTheServerWhenItIsTouched) {
  for (const bool hasNetwork : {true, false}) {
    SCOPED_TRACE(hasNetwork);
    const auto asItIs = BuyElsewhere("a sofa");
    server->hasNetwork = hasNetwork;
    World::TellFocused(true);
    Wait(200);
    server->hasNetwork = true;
    server->accounts = asItIs;
    InputModule::Press(0, {});
    Wait(0.5);
    EXPECT_EQ(Done(), (Things{"first", "a sofa"}));
    Close();
    StartOver();
  }
}

// A request was on its way when the device fell asleep, and gets no answer any more.
TEST_F(TwoDevices, AnOldRequestKeepsNobodyWaiting) {
  const auto asItIs = BuyElsewhere("a sofa");
  server->fate = [](const std::string&) { return TestServer::RequestLost; };
  Sync().SynchronizeNow();
  World::TellFocused(false);
  server->fate = [](const std::string&) { return TestServer::Arrives; };
  server->accounts = asItIs;
  World::TellFocused(true);
  Wait(1);
  EXPECT_EQ(Done(), (Things{"first", "a sofa"}));
}

TEST_F(TwoDevices, ASignInGoesOnAfterAGlanceAtAnotherWindow) {
  Open(phone);
  server->wayBack = 1;
  Registered<SyncGameScreen>()->LoginToFacebook("mia");
  Wait(2.5);
  World::TellFocused(false);
  World::TellFocused(true);
  ASSERT_TRUE(FramesUntil([] { return !SignIn::instance()->isRunning(); }));
  EXPECT_EQ(SignIn::instance()->outcome(), SignIn::Outcome::Success);
}

// Both devices have won stages, so the wins of only one can count. What was furnished stays on both.
TEST_F(TwoDevices, ThingsOfBothSidesSurviveAConflict) {
  auto play = [](const char* thing, int wins) {
    Build(thing);
    for (int i = 0; i < wins; ++i) Win(Concat(thing, i));
  };
  for (const bool phoneWins : {false, true}) {
    SCOPED_TRACE(phoneWins ? "the phone has more wins" : "the tablet has more wins");
    BeginOnBoth();
    server->hasNetwork = false;
    play("sofa", phoneWins ? 1 : 2);
    Close();
    server->hasNetwork = true;
    Open(phone);
    play("lamp", phoneWins ? 2 : 1);
    Close();
    for (const Device* device : {&tablet, &phone, &tablet}) {
      Open(*device);
      Wait(40);
      for (const char* thing : {"sofa", "lamp"}) EXPECT_TRUE(IsBuilt(thing)) << thing;
      EXPECT_EQ(QvMatch3::Match3StagesDB::instance()->passedStages(), 3);
      Close();
    }
    StartOver();
  }
}

// It is credited at the start, before the server is asked, and must not make the old state look newer. The
// game may also be killed before the server's answer, or both devices may have been updated before.
TEST_F(TwoDevices, ALatePaymentTakesNothingBack) {
  enum { Usual, Killed, Updated };
  for (const int how : {Usual, Killed, Updated}) {
    SCOPED_TRACE(how);
    BeginOnBoth();
    if (how == Updated) {
      Close();
      UpdateBoth();
      Open(tablet);
    }
    Buy("a sofa");
    Close();

    Switch(phone);
    PayLate();
    if (how == Killed) {
      Kill();
      Switch(phone);
    }
    home->Enter();
    ASSERT_TRUE(FramesUntil([&] { return home->isThere; }, 10));
    EXPECT_EQ(Done(), (Things{"first", "a sofa"}));
    EXPECT_EQ(Coins(), 1140);
    Close();
    Open(tablet);
    EXPECT_EQ(Coins(), 1140);
    Close();
    StartOver();
  }
}

// The player buys something while the tablet is offline. Meanwhile only small things change on the phone.
TEST_F(TwoDevices, SmallChangesDoNotOutweighWhatWasDoneOffline) {
  BeginOnBoth();
  server->hasNetwork = false;
  Buy("a sofa");
  Close();
  server->hasNetwork = true;
  Open(phone);
  Player().SetMusicOff(true);
  PayLate();
  Close();
  for (const Device* device : {&tablet, &phone}) {
    Open(*device);
    Wait(40);
    EXPECT_EQ(Done(), (Things{"first", "a sofa"}));
    EXPECT_EQ(Coins(), 1140);
    Close();
  }
}

// The phone is opened a moment before it has a network. The player begins to buy things there only when the
// answer had time to come.
TEST_F(TwoDevices, TheServerIsAskedAgainAfterAStartWithoutNetwork) {
  BeginOnBoth();
  Buy("a sofa");
  Close();
  server->hasNetwork = false;
  Open(phone);
  Wait(2);
  server->hasNetwork = true;
  Wait(4);
  Buy("a lamp");
  Close();
  Open(tablet);
  EXPECT_EQ(Done(), (Things{"first", "a sofa", "a lamp"}));
}

TEST_F(TwoDevices, NothingIsReplacedUnderAStage) {
  Object& stage = OpenStageBeforeTheAnswerComes();
  EXPECT_EQ(Done(), Things{"first"}) << "the answer waits until the stage ends";
  Uncover(stage);
  Frame();
  EXPECT_EQ(Done(), (Things{"first", "elsewhere"}));
  EXPECT_EQ(home->timesTaken, 1) << "the home shows the new progress";
}

TEST_F(TwoDevices, ADialogKeepsNoNewerStateWaiting) {
  BeginOnBoth();
  Buy("a sofa");
  Close();
  server->wayBack = 2;
  Open(phone);
  QvMatch3::NavigationManager::instance()->Push(World::Create("Dialog"), true);
  Wait(10);
  EXPECT_EQ(Done(), (Things{"first", "a sofa"}));
  EXPECT_EQ(home->timesTaken, 1) << "the home shows it";
}

TEST_F(TwoDevices, AnAnswerThatWaitedIsWeighedWithWhatHappenedMeanwhile) {
  Object& stage = OpenStageBeforeTheAnswerComes();
  Win("here");
  Win("here, too");
  Uncover(stage);
  Frame();
  EXPECT_EQ(Done(), (Things{"first", "here", "here, too"}));
  EXPECT_EQ(home->timesTaken, 0) << "the home shows nothing new";
}

// A snapshot is taken as a whole or not at all, and only files that belong in a snapshot are taken.
TEST_F(TwoDevices, ADamagedSnapshotIsAFailedRequest) {
  BeginOnBoth();
  Win("elsewhere");
  Close();
  const auto sound = Stored();
  struct {
    const char *file, *data;
  } cases[] = {{"playerInventory.bytes", "no Base64"}, {"st.bytes", "AAAA"}, {"player.bytes", ""}};
  for (auto& damage : cases) {
    auto snapshot = ProtoIO::Clone(sound.get());
    ProtoModelExtensions::GetFile(snapshot.get(), damage.file)->data = damage.data;
    Store(*snapshot);
    Open(phone);
    EXPECT_EQ(Done(), Things{"first"}) << damage.file;
    EXPECT_EQ(QvMatch3::Match3StagesDB::instance()->passedStages(), 1) << damage.file;
    EXPECT_TRUE(Sync().hasFailed()) << damage.file;
    Kill();
  }

  auto snapshot = ProtoIO::Clone(sound.get());
  snapshot->files.Add({.key = "product_owed", .guid = "", .data = ToBase64("coins1")});
  Store(*snapshot);
  Open(phone);
  EXPECT_EQ(Done(), (Things{"first", "elsewhere"}));
  EXPECT_FALSE(Preferences::Has("product_owed")) << "only files of the progress are taken";
}

// The game is killed while one state after the other replaces the last. Within each state all numbers are the
// same, so a mixed state would be noticed.
TEST_F(TwoDevices, AKilledGameHasAllOfOneSide) {
  BeginOnBoth();
  const auto signedIn = Stored();
  auto take = [&](int number) {
    auto snapshot = ProtoIO::Clone(signedIn.get());
    auto set = [&](const char* file, const auto& document) {
      ProtoModelExtensions::GetFile(snapshot.get(), file)->data = ProtoIO::SerializeToByte64(document);
    };
    const auto player = ProtoIO::Clone(Player().Model().get());
    player->coins = number;
    ProtoModels::OwnedItemsDAO owned;
    owned.ownedItems.Add({.name = "things", .count = number});
    set("player.bytes", *player);
    set("playerInventory.bytes", owned);
    set("st.bytes", ProtoModels::Match3Stages{.passedStages = number});
    snapshot->snapshotId = 100 + number;
    snapshot->snapshotGUID = std::to_string(number);
    Store(*snapshot);
    Sync().SynchronizeNow();
    while (Coins() != number) Frame();
  };
  take(0);
  int last = -1;
  KillWhileWriting(200, take, [&] {
    Switch(tablet);
    const auto number = static_cast<int>(Coins());
    EXPECT_GT(number, last);
    EXPECT_EQ(PlayerInventory::instance()->owned.GetOrCreateItemWithName("things").count, number);
    EXPECT_EQ(QvMatch3::Match3StagesDB::instance()->passedStages(), number);
    EXPECT_FALSE(Sync().haveLocalChanges());
    last = number;
  });
}

TEST_F(TwoDevices, WhatWasPaidForStaysAndComesOnce) {
  auto pay = [&](int64_t time, int coins) {
    Player().walletManager().AddCurrency(CurrencyType::coins, coins);
    Player().AddPurchase(
        {.coins = coins, .purchasedSomething = true, .productId = "coins1", .timeUtc = time});
  };
  BeginOnBoth();
  Win("second");
  pay(1, 2000);  // the first pack is doubled
  Close();

  Open(phone);
  EXPECT_EQ(Coins(), 2200);
  EXPECT_EQ(Player().GetPurchases().size(), 1u);
  server->hasNetwork = false;
  Buy("a sofa");
  pay(2, 1000);
  Close();
  server->hasNetwork = true;

  for (const Device* winner : {&tablet, &phone, &tablet}) {  // the tablet gets more stages
    Open(*winner);
    if (winner == &tablet) Win("more");
    Close();
  }
  Open(phone);
  EXPECT_EQ(Player().GetPurchases().size(), 2u);
  EXPECT_EQ(Coins(), 100 + 50 * QvMatch3::Match3StagesDB::instance()->passedStages() + 3000);
  EXPECT_FALSE(Done().contains("a sofa")) << "that side had fewer stages";

  pay(3, 1000);  // and now the server's side gives way
  Close();
  server->hasNetwork = false;
  Open(tablet);
  Win("the most");
  Close();
  server->hasNetwork = true;
  Open(tablet);
  Wait(40);
  EXPECT_TRUE(Done().contains("the most"));
  EXPECT_EQ(Player().GetPurchases().size(), 3u);
}

// The phone has an older version of the game, which doesn't know the pack and can't credit all that is in it.
TEST_F(TwoDevices, APackThatOnlyANewVersionSellsIsCreditedThere) {
  auto sellPack = [] {
    auto pack = OffersDB::instance()->products.front();
    pack.productID = "new pack";
    OffersDB::instance()->products.push_back(pack);
  };
  BeginOnBoth();
  sellPack();
  Player().AddPurchase({.coins = 2000, .purchasedSomething = true, .productId = "new pack", .timeUtc = 1});
  Player().walletManager().AddCurrency(CurrencyType::coins, 2000);
  Close();
  server->hasNetwork = false;
  Open(phone);
  Win("more");
  Close();
  server->hasNetwork = true;
  Open(phone);
  Wait(40);
  EXPECT_EQ(Coins(), 200);
  Close();

  Switch(tablet);
  sellPack();
  home->Enter();
  ASSERT_TRUE(FramesUntil([&] { return home->isThere; }, 10));
  EXPECT_EQ(Done(), (Things{"first", "more"}));
  EXPECT_EQ(Coins(), 2200);
}

// Another version of the game, which sends no counts, uses the same account.
TEST_F(TwoDevices, StatesWithoutCountsTakeNothingBack) {
  BeginOnBoth();
  Things all = Done();
  for (const Device* next : {&phone, &tablet, &phone}) {
    const std::string thing = Concat("thing ", all.size());
    Buy(thing);
    all.insert(thing);
    Close();
    RemoveCounts();
    Open(*next);
    EXPECT_EQ(Done(), all);
  }
}

// Both devices have just been updated from a version that sent no counts. The phone wasn't used for a while.
// The player may also look at it first, without doing anything there.
TEST_F(TwoDevices, AnUpdateOfTheGameTakesNothingBack) {
  for (const bool looksAtPhoneFirst : {false, true}) {
    BeginOnBoth();
    Buy("a rug");
    Close();
    UpdateBoth();
    if (looksAtPhoneFirst) {
      Open(phone);
      Close();
    }
    Things all{"first", "a rug"};
    for (const Device* next : {&tablet, &phone, &tablet}) {
      Open(*next);
      EXPECT_EQ(Done(), all);
      const std::string thing = Concat("thing ", all.size());
      Buy(thing);
      all.insert(thing);
      Close();
    }
    StartOver();
  }
}

// The phone was updated first. Its changes are in the tablet's state, but the tablet can't count them.
TEST_F(TwoDevices, AnUpdateOfOneDeviceAfterTheOtherTakesNothingBack) {
  BeginOnBoth();
  Close();
  Open(phone);
  Buy("a rug");
  Close();
  Open(tablet);
  Buy("a lamp");
  Close();
  RemoveCounts();
  ForgetCounts(tablet);
  Open(tablet);
  Buy("a sofa");
  Close();
  Open(phone);
  EXPECT_EQ(Done(), (Things{"first", "a rug", "a lamp", "a sofa"}));
}

// The phone's last upload before the update was stored, but the phone doesn't know that.
TEST_F(TwoDevices, AnUpdateAfterALostAnswerKeepsWhatWasBuilt) {
  BeginOnBoth();
  Close();
  Open(phone);
  server->fate = [](const std::string& path) {
    return path == "cs/update" ? TestServer::AnswerLost : TestServer::Arrives;
  };
  Build("rug");
  Close();
  server->fate = [](const std::string&) { return TestServer::Arrives; };
  RemoveCounts();
  ForgetCounts(phone);
  Open(tablet);
  Build("sofa");
  Close();
  for (const Device* device : {&phone, &tablet}) {
    Open(*device);
    Wait(40);
    for (const char* thing : {"rug", "sofa"}) EXPECT_TRUE(IsBuilt(thing)) << thing;
    Close();
  }
}

// It answers each upload with its own state, and another number.
TEST_F(TwoDevices, AServerThatRefusesEverythingIsAskedSeldom) {
  BeginOnBoth();
  server->fate = [this](const std::string& path) {
    if (path == "cs/update") {
      auto snapshot = Stored();
      snapshot->snapshotId += 2;
      Store(*snapshot);
    }
    return TestServer::Arrives;
  };
  Win("second");
  for (const bool isInFront : {true, false}) {
    World::TellFocused(isInFront);
    const int before = CountUploads();
    Wait(600);
    EXPECT_LT(CountUploads() - before, 20) << isInFront;
  }
}

// The device has lost its record of what it sent, but not the player's progress.
TEST_F(TwoDevices, WhatTheServerNeverConfirmedIsWeighed) {
  Open(phone);
  Win("first");
  SignInAs("mia");
  server->hasNetwork = false;
  Win("second");
  Preferences::Delete("snapshotSync.bytes");
  Preferences::Save();
  Files::Delete("snapshotSync.bytes");
  Kill();
  server->hasNetwork = true;
  Open(phone);
  Wait(40);
  EXPECT_EQ(Done(), (Things{"first", "second"}));
  EXPECT_EQ(DoneOnServer(), (Things{"first", "second"}));
}

// The phone never hears that its first upload arrived, but the tablet goes on from there.
TEST_F(TwoDevices, AFirstSignInWithoutAnAnswerTakesNothingBack) {
  Open(phone);
  Win("first");
  server->fate = [](const std::string& path) {
    return path == "cs/update" ? TestServer::AnswerLost : TestServer::Arrives;
  };
  SignInAs("mia");
  Kill();
  server->fate = [](const std::string&) { return TestServer::Arrives; };
  Open(tablet);
  SignInAs("mia");
  Buy("a sofa");
  Close();
  Open(phone);
  EXPECT_EQ(Done(), (Things{"first", "a sofa"}));
}

// The last change before it was a small one. The player goes on with the phone.
TEST_F(TwoDevices, AnUploadWithoutAnAnswerTakesNothingBack) {
  BeginOnBoth();
  Buy("a sofa");
  Player().SetMusicOff(true);
  server->fate = [](const std::string& path) {
    return path == "cs/update" ? TestServer::AnswerLost : TestServer::Arrives;
  };
  Close();
  server->fate = [](const std::string&) { return TestServer::Arrives; };
  Open(phone);
  Buy("a lamp");
  Close();
  Open(tablet);
  EXPECT_EQ(Done(), (Things{"first", "a sofa", "a lamp"}));
}

// An upload arrived, but its answer was lost, and then the player was offline for hours.
TEST_F(TwoDevices, NobodyForgetsWhatHeSentHoweverLongHeIsOffline) {
  Open(phone);
  for (int i = 0; i < 9; ++i) Win(std::to_string(i));
  SignInAs("mia");
  server->fate = [](const std::string& path) {
    return path == "cs/update" ? TestServer::AnswerLost : TestServer::Arrives;
  };
  Take("sent");
  Wait(50);
  server->hasNetwork = false;
  Things all = Done();
  for (int i = 0; i < 45; ++i) {
    const std::string thing = Concat("thing ", i);
    Buy(thing);
    all.insert(thing);
    Wait(121);
  }
  server->hasNetwork = true;
  server->fate = [](const std::string&) { return TestServer::Arrives; };
  Wait(125);
  EXPECT_EQ(Done(), all);
  EXPECT_EQ(DoneOnServer(), all);
}

// The first upload arrived, and then no answer came back for hours, although the player went on playing.
TEST_F(TwoDevices, ManyUploadsWithoutAnAnswerTakeNothingBack) {
  Open(phone);
  for (int i = 0; i < 9; ++i) Win(std::to_string(i));
  SignInAs("mia");
  server->fate = [](const std::string& path) {
    return path.starts_with("cs/") ? TestServer::AnswerLost : TestServer::Arrives;
  };
  for (int i = 0; i < 45; ++i) {
    Buy(Concat("thing ", i));
    Wait(200);
  }
  const Things all = Done();
  server->fate = [](const std::string&) { return TestServer::Arrives; };
  Wait(300);
  EXPECT_EQ(Done(), all);
  EXPECT_EQ(DoneOnServer(), all);
}

// The backup is from before the last changes, and older than the states that the device remembers.
TEST_F(TwoDevices, AServerThatIsRestoredFromABackupTakesNothingBack) {
  BeginOnBoth();
  for (int i = 0; i < 9; ++i) Win(std::to_string(i));
  Wait(40);
  const auto backup = server->accounts;
  for (int i = 0; i < 45; ++i) {
    Buy(Concat("thing ", i));
    Wait(40);
  }
  const Things all = Done();
  server->accounts = backup;
  Close();
  Open(tablet);
  Wait(40);
  EXPECT_EQ(Done(), all);
  EXPECT_EQ(DoneOnServer(), all);
}

// Both devices then have the same name, but each must still recognise the other's states.
TEST_F(TwoDevices, ACopiedFolderTakesNothingBack) {
  Open(phone);
  Win("first");
  SignInAs("mia");
  Close();
  std::filesystem::copy(phone.folder.path, tablet.folder.path, std::filesystem::copy_options::recursive);

  Open(phone);
  server->fate = [](const std::string& path) {
    return path == "cs/update" ? TestServer::AnswerLost : TestServer::Arrives;
  };
  Buy("a sofa");
  Close();
  server->fate = [](const std::string&) { return TestServer::Arrives; };
  Open(tablet);
  Buy("a lamp");
  Close();
  Open(phone);
  EXPECT_EQ(Done(), (Things{"first", "a sofa", "a lamp"}));
}

// A player who has played before signs in on a new device. No server answers, so the game leads into the
// first stage. The server comes back at some moment, while the game continues or after it has ended.
TEST_F(TwoDevices, AnAccountThatComesAfterTheFirstStageBeganCounts) {
  Open(phone);
  Win("first");
  Buy("a rug");
  SignInAs("mia");
  Close();

  struct {
    const char* when;
    bool isBeforeTheWin, endsInStage;
    double away;  // seconds
  } cases[] = {{"during the stage", true, false, 0},
               {"during the stage, and the game ends there", true, true, 0},
               {"after the win", false, false, 0},
               {"the next day", false, true, 86400}};
  for (auto& c : cases) {
    const Device another;
    Open(another);
    server->hasNetwork = false;
    SignInAs("mia");
    Object& stage = Cover();
    server->hasNetwork = c.isBeforeTheWin;
    Wait(130);  // until the game tries again
    EXPECT_EQ(Done(), Things{}) << c.when;
    Win("the same one");
    if (c.endsInStage) {
      Kill();
      clock.seconds += c.away;
      server->hasNetwork = true;
      Open(another);
    } else {
      server->hasNetwork = true;
      Wait(130);
      Uncover(stage);
    }
    Frame();
    EXPECT_EQ(Done(), (Things{"first", "a rug"})) << c.when;
    Close();
  }
}

TEST_F(TwoDevices, WhoStartsOverSendsNothing) {
  BeginOnBoth();
  Win("second");
  Wait(40);
  const size_t asked = server->asked.size();
  {
    const SavedTogether all;
    QvMatch3::Match3StagesDB::instance()->ResetAll();
    Player().ResetEverything();
  }
  Win("a new first");
  Wait(300);
  Close();
  EXPECT_EQ(server->asked.size(), asked);
  Open(tablet);
  EXPECT_EQ(server->asked.size(), asked);
  SignInAs("mia");
  EXPECT_EQ(QvMatch3::Match3StagesDB::instance()->passedStages(), 2)
      << "the account's progress wasn't overwritten";
  EXPECT_EQ(DoneOnServer(), (Things{"first", "second"}));
}

// The answer is still on its way, or it has arrived and waits for the home.
TEST_F(TwoDevices, AnAnswerFromBeforeAFreshStartIsDropped) {
  for (const double before : {1.0, 10.0}) {
    Object& stage = OpenStageBeforeTheAnswerComes(before);
    Player().ResetEverything();
    Uncover(stage);
    Wait(10);
    EXPECT_EQ(Sync().timesReplaced(), 0) << before;
    EXPECT_FALSE(Player().canCloudSync());
    Kill();
  }
}

TEST_F(TwoDevices, WithoutAResolverNothingIsSent) {
  BeginOnBoth();
  const size_t asked = server->asked.size();
  Assets::Destroy(ConflictResolverBase::instance());
  Win("second");
  Wait(60);
  EXPECT_EQ(server->asked.size(), asked);
  EXPECT_TRUE(Log::Has("No CloudSync resolver defined"));
}

TEST(ConflictResolver, MoreStagesWinThenMoreCoinsThenThisDevice) {
  using Resolver = ConflictResolverQvOstrel;
  struct {
    Resolver::VersionArguments local, remote;
    bool isRemote;
  } cases[] = {{{12, 300}, {12, 300}, false},
               {{12, 299}, {12, 300}, true},
               {{11, 10'000}, {12, 0}, true},
               {{13, 0}, {12, 9}, false}};
  for (auto& [local, remote, isRemote] : cases)
    EXPECT_EQ(Resolver::GetVersionToResolve(local, remote) == Resolver::ConflictVersion::Remote, isRemote);
}

}  // namespace
