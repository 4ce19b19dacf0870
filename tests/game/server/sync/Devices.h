// A player's devices and the game's server. One device is on at a time: a test opens it, plays, and closes or
// kills it. Each has a folder and a clock of its own.
#pragma once

#include <set>

#include "engine/app/Application.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "game/economy/EnergyControlConfig.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/OffersDB.h"
#include "game/economy/PlayerInventory.h"
#include "game/home/progress/RoomsBackend.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/persistence/SavedTogether.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/server/Server.h"
#include "game/server/sync/CloudSync.h"
#include "game/server/sync/ConflictResolver.h"
#include "game/server/sync/SignIn.h"
#include "game/server/sync/SyncGameScreen.h"
#include "game/shell/NavigationManager.h"
#include "tests/game/server/TestServer.h"
#include "tests/support/TemporaryFolder.h"

// Stands in for a home screen. The sync screen covers it when the game starts, and it accepts progress from
// the server.
class TestHome : public Component, public TakesProgress {
 public:
  bool isBusy = false;  // something is being bought
  int timesTaken = 0;

  void Enter() {
    isThere = !QvSnapshotCloudSync::syncNeeded();
    if (!isThere) Registered<SyncGameScreen>()->SynchronizeNow({this, &TestHome::Enter});
  }
  bool isThere = false;

  bool MayTakeProgress() const override { return !isBusy; }
  void OnProgressTaken() override { ++timesTaken; }
};

class Devices : public testing::Test {
 protected:
  struct Device {
    TemporaryFolder folder;
    double clockIsAhead = 0;  // seconds
  };
  using Things = std::set<std::string>;  // what the player has done, by a name for each

  SteppedClock clock;
  std::unique_ptr<TestServer> server;
  Device phone, tablet;
  ConfigBase::QvFileIOCloudSyncTypes scheme = ConfigBase::QvFileIOCloudSyncTypes::QvSnapshotCloudSync;
  TestHome* home = nullptr;

  void SetUp() override {
    Statics::Reset();
    RegisterServer();
    server = std::make_unique<TestServer>();
  }
  void TearDown() override {
    server.reset();
    Statics::Reset();
  }

  void Frame(float seconds = 0.05f) {
    clock.seconds += seconds;
    Clock::BeginFrame();
    WebRequest::Receive();
    World::BeginFrame();
    World::RunFrame();
    World::FreeDestroyed();
    World::EndFrame();
  }
  template <class Done>
  bool FramesUntil(Done done, double seconds = 60) {
    for (const double end = clock.seconds + seconds; clock.seconds < end && !done();) Frame();
    return done();
  }
  void Wait(double seconds) {
    FramesUntil([] { return false; }, seconds);
  }

  // Starts the game on a device, and waits for its home.
  void Open(const Device& device) {
    Switch(device);
    home->Enter();
    ASSERT_TRUE(FramesUntil([&] { return home->isThere; }, 10));
  }

  // As the application does it when the window closes.
  void Close() {
    World::TellPaused(true);
    for (const double end = clock.seconds + 2; clock.seconds < end && Application::isBusy();) Frame();
    Kill();
  }
  void Kill() {
    World::Clear();
    Files::WaitForDisk();
  }

  void SignInAs(const std::string& name) {
    Registered<SyncGameScreen>()->LoginToFacebook(name);
    ASSERT_TRUE(FramesUntil([] { return !SignIn::instance()->isRunning(); }, 100));
    Frame();
    Frame();
  }

  // What the player does. Each win or purchase adds a named thing to the inventory, for the test to find.
  static void Win(const std::string& name) {
    const SavedTogether win;
    auto& stages = *QvMatch3::Match3StagesDB::instance();
    stages.currentStage().model().timesPlayed = 1;
    stages.SetPassedStages(stages.passedStages() + 1);
    Player().walletManager().AddCurrency(CurrencyType::coins, 50);
    Take(name);
  }
  static void Buy(const std::string& name) {  // leaves fewer coins, but counts as progress
    const SavedTogether purchase;
    QvMatch3::Match3StagesDB::instance()->stages.front().model().timesPlayed = 1;  // everybody plays it first
    QvMatch3::Match3StagesDB::instance()->SaveModel();
    Player().walletManager().BuyItem(10, CurrencyType::coins);
    Take(name);
  }
  static void Take(const std::string& name) {
    auto& owned = PlayerInventory::instance()->owned;
    owned.GetOrCreateItemWithName(name).count = 1;
    owned.Save();
  }

  // A thing for a room.
  static void Build(const std::string& name) {
    Room().GetVisualObject(name)->visualObject->isOwned = true;
    RoomsBackend::instance()->Save();
  }
  static bool IsBuilt(const std::string& name) { return Room().IsOwned(name); }
  static RoomsBackend::RoomAccessor& Room() { return *RoomsBackend::instance()->GetRoom("living"); }

  static Things ThingsIn(const std::string& inventory) {
    std::shared_ptr<ProtoModels::OwnedItemsDAO> owned;
    ProtoIO::LoadFromByteStream(inventory, owned);
    Things things;
    for (const auto& item : owned->ownedItems) {
      if (item->count > 0) things.insert(*item->name);
    }
    return things;
  }

  static Things Done() { return ThingsIn(QvFileIO::instance()->Read("playerInventory.bytes").value_or("")); }
  Things DoneOnServer() const {
    if (server->accounts.empty()) return {};
    std::shared_ptr<ProtoModels::CloudSyncData> snapshot;
    ProtoIO::LoadFromByteStream(server->accounts.begin()->second, snapshot);
    return ThingsIn(
        *FromBase64(*ProtoModelExtensions::GetFile(snapshot.get(), "playerInventory.bytes")->data));
  }

  static QvPlayerSettings& Player() { return *QvPlayerSettings::instance(); }
  static QvSnapshotCloudSync& Sync() { return *QvSnapshotCloudSync::instance(); }
  static int64_t Coins() { return Player().walletManager().CurrencyCount(CurrencyType::coins); }

  void Switch(const Device& device) {
    Statics::Reset();
    Log::Keep();
    clock.localOffset = static_cast<int64_t>(device.clockIsAhead * 1e7);
    Clock::Use(&clock);
    Files::UseFolder(device.folder.path);
    RegisterServer();
    RegisterCloudSync();
    AddAssets();
    server->Join();
    AddScreens();
  }

 private:
  void AddAssets() const {
    auto config = std::make_unique<ConfigBase>();
    config->cloudSyncType = scheme;
    config->initialPlayerVersion = 8;
    Assets::Add("Config", std::move(config));
    Assets::Add("EnergyControlConfig", std::make_unique<EnergyControlConfig>());
    auto stages = std::make_unique<QvMatch3::Match3StagesDB>();
    stages->stages.resize(10);
    Assets::Add("QvMatch3.Match3StagesDB", std::move(stages));
    OffersDB::ProductDefinition coins{.productID = "coins1"};
    coins.offer.config = {{.usePrice = true, .price = {.cost = 1000}}};
    auto offers = std::make_unique<OffersDB>();
    offers->products = {coins};
    Assets::Add("OffersDB", std::move(offers));
    auto resolver = std::make_unique<ConflictResolverQvOstrel>();
    resolver->filesToSync = {"player.bytes", "st.bytes", "r.bytes", "playerInventory.bytes"};
    Assets::Add("QvServerAssets/ConflictResolver", std::move(resolver));
  }

  void AddScreens() {
    auto* nav = World::Create("Navigation")->Add<QvMatch3::NavigationManager>();
    Object* screen = World::Create("SyncGameScreen");
    screen->Add<SyncGameScreen>();
    screen->SetActive(false);
    nav->objectsList.push_back({screen});
    Object* front = World::Create("Home");
    home = front->Add<TestHome>();
    nav->Push(front, false);
  }
};
