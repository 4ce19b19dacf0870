// The player's document through its whole life.
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "game/core/ConfigBase.h"
#include "game/core/QvNotificationCenter.h"
#include "game/persistence/ProtoIO.h"
#include "game/profile/QvPlayerSettings.h"
#include "tests/support/KilledWriter.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using ProtoModels::PlayerModel;

class PlayerSettings : public testing::Test {
 protected:
  void SetUp() override { StartAgain(); }
  void TearDown() override { Statics::Reset(); }

  void StartAgain() {
    Statics::Reset();
    Log::Keep();
    Register<ConfigBase>();
    Register<AudioMixer>();
    Files::UseFolder(folder.path);
  }

  static void Store(const PlayerModel& document) { ProtoIO::SaveToFile("player.bytes", &document); }
  static std::shared_ptr<PlayerModel> Stored() {
    std::shared_ptr<PlayerModel> document;
    ProtoIO::LoadFromFile("player.bytes", document);
    return document;
  }

  TemporaryFolder folder;
};

TEST_F(PlayerSettings, ANewPlayerGetsADocumentAndStartingBalances) {
  SteppedClock clock;
  Clock::Use(&clock);
  auto* settings = QvPlayerSettings::instance();
  EXPECT_EQ(settings->walletManager().CurrencyCount(CurrencyType::coins), 100);
  EXPECT_EQ(settings->walletManager().CurrencyCount(CurrencyType::diamonds), 3);
  EXPECT_EQ(settings->Model()->creationTime, clock.startTicks);
  EXPECT_EQ(settings->Model()->musicVolume, 50);
  EXPECT_EQ(Stored()->coins, 100);

  StartAgain();
  QvPlayerSettings::instance()->walletManager().BuyItem(30, CurrencyType::coins);
  StartAgain();
  EXPECT_EQ(QvPlayerSettings::instance()->Model()->coins, 70);
}

// The preferences keep all saves in their order. Cut off at any place, the file is what an early end of the
// game would leave.
TEST_F(PlayerSettings, ANewPlayerHasTheStartingBalancesFromTheFirstSaveOn) {
  QvPlayerSettings::instance();
  std::string saves = *Files::Read("preferences");
  for (size_t size = 0; size <= saves.size(); ++size) {
    StartAgain();
    Files::Delete("player.bytes");
    Files::Write("preferences", saves.substr(0, size));
    Files::Delete("preferences.copy");  // the copy is written after the file
    auto document = Stored();
    EXPECT_TRUE(document || size < saves.size());
    if (document) EXPECT_EQ(document->coins + document->diamonds, 103) << size;
  }
}

TEST_F(PlayerSettings, AnOldDocumentIsBroughtUpToDateOnce) {
  PlayerModel old;
  old.version = 5;
  old.sfxVolume = 30;
  old.coins = 12;
  old.multiplayerWins = 6;
  Store(old);
  auto* settings = QvPlayerSettings::instance();
  EXPECT_EQ(Stored()->version, ConfigBase::instance()->initialPlayerVersion);
  EXPECT_EQ(Stored()->ambientVolume, 30);
  EXPECT_EQ(Stored()->coins, 12) << "an old player keeps the balance";
  EXPECT_EQ(settings->Model()->rankExperienceLong, 65);
  EXPECT_EQ(Stored()->rankExperienceLong, 0) << "stored with the next save";
}

TEST_F(PlayerSettings, StartingOverAndReloadingReplaceTheDocument) {
  auto* settings = QvPlayerSettings::instance();
  settings->SetName("Ada");
  settings->walletManager().AddCurrency(CurrencyType::coins, 1000);
  auto before = settings->Model();
  settings->ResetEverything();
  EXPECT_NE(settings->Model(), before);
  EXPECT_EQ(settings->GetName(), "You");
  EXPECT_EQ(settings->walletManager().CurrencyCount(CurrencyType::coins), 100);

  PlayerModel fromServer;
  fromServer.version = 8;
  fromServer.coins = 5;
  Store(fromServer);
  QvNotificationCenter::instance()->Broadcast("MessageConflictResolved");
  EXPECT_EQ(settings->walletManager().CurrencyCount(CurrencyType::coins), 5);
}

TEST_F(PlayerSettings, AComparisonCopyWritesNothing) {
  auto* settings = QvPlayerSettings::instance();
  auto same = QvPlayerSettings::CreateFromData(nullptr);
  same->walletManager().SetCurrency(CurrencyType::coins, 1);
  EXPECT_EQ(Stored()->coins, 100);
  EXPECT_EQ(settings->Model()->coins, 100);

  PlayerModel other;
  other.coins = 9;
  ProtoModels::CloudSyncData snapshot;
  auto file = snapshot.files.Add();
  file->key = "player.bytes";
  file->data = ProtoIO::SerializeToByte64(other);
  EXPECT_EQ(QvPlayerSettings::CreateFromData(&snapshot)->Model()->coins, 9);
  file->data = "no Base64";
  EXPECT_EQ(QvPlayerSettings::CreateFromData(&snapshot)->Model()->coins, 100);
}

TEST_F(PlayerSettings, APurchaseIsCreditedOnce) {
  auto* settings = QvPlayerSettings::instance();
  ProtoModels::InAppPurchaseDAO purchase;
  purchase.receipt = "";
  settings->AddPurchase(purchase);
  EXPECT_FALSE(settings->IsPurchaseConsumed(""));
  purchase.receipt = "Token";
  settings->AddPurchase(purchase);
  EXPECT_TRUE(settings->IsPurchaseConsumed("Token"));
  EXPECT_FALSE(settings->IsPurchaseConsumed("token"));
}

TEST_F(PlayerSettings, HugeCountsOfGamesAreAddedUp) {
  PlayerModel old;
  old.multiplayerWins = old.multiplayerLoses = 2'000'000'000;
  Store(old);
  EXPECT_EQ(QvPlayerSettings::instance()->MultiplayerGamesPlayed(), 4'000'000'000);
  EXPECT_GT(QvPlayerSettings::instance()->Model()->rankExperienceLong, 0);
}

TEST_F(PlayerSettings, TheSoundSwitchesReachTheMixerAtOnce) {
  auto* settings = QvPlayerSettings::instance();
  auto* mixer = ConfigBase::instance()->masterMixer.get();
  ASSERT_TRUE(mixer);
  settings->SetMusicOff(true);
  EXPECT_EQ(mixer->Get("MusicVolume"), AudioMixer::silence);
  EXPECT_EQ(mixer->Get("SfxVolume"), 0);
  EXPECT_TRUE(Stored()->musicOff);
  settings->SetSoundFXOff(true);
  EXPECT_TRUE(Stored()->sfxOff);
}

TEST_F(PlayerSettings, BalancesStayBelowTheirCaps) {
  int saves = 0;
  auto document = std::make_shared<PlayerModel>();
  WalletManager wallet(document, [&] { ++saves; });
  wallet.SetCurrency(CurrencyType::diamonds, 99'999);
  wallet.AddCurrency(CurrencyType::diamonds, 2'000'000'000);
  EXPECT_EQ(document->diamonds, 100'000);
  wallet.AddCurrency(CurrencyType::coins, -5);
  EXPECT_EQ(document->coins, -5);
  wallet.SetCurrency(CurrencyType::coins, 10);
  EXPECT_TRUE(wallet.CanBuyItemWithPrice(10, CurrencyType::coins));
  wallet.BuyItem(11, CurrencyType::coins);
  EXPECT_EQ(document->coins, 0);
  EXPECT_EQ(saves, 5);
  EXPECT_TRUE(Log::Has("AddCurrency diamonds 2000000000"));
}

// Whenever the program is killed, either the old state or the new one is left.
TEST_F(PlayerSettings, SurviveBeingKilledWhileSaving) {
  auto write = [](int i) {
    auto* settings = QvPlayerSettings::instance();
    settings->Model()->name = std::string(3000, static_cast<char>('a' + i % 26));
    settings->Model()->coins = i;
    settings->Save();
  };
  int last = -1;
  KillWhileWriting(500, write, [&] {
    StartAgain();
    auto& document = *QvPlayerSettings::instance()->Model();
    ASSERT_GE(document.coins, last);
    last = document.coins;
    EXPECT_EQ(document.name, std::string(3000, static_cast<char>('a' + last % 26)));
    EXPECT_EQ(Log::Count(Log::Level::Error) + Log::Count(Log::Level::Warning), 0);
  });
}

}  // namespace
