// Damaged files and a full disk: no coins are lost, and none are paid twice.
#include "engine/app/App.h"
#include "engine/base/Clock.h"
#include "engine/store/Preferences.h"
#include "engine/ui/Label.h"
#include "game/core/ConfigBase.h"
#include "game/economy/PlayerInventory.h"
#include "game/home/OwedCoins.h"
#include "game/persistence/SavedTogether.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/shell/TextDialog.h"
#include "tests/game/WholeGame.h"
#include "tests/support/SmallDisk.h"
#include "tests/support/TemporaryFolder.h"

namespace {

class SavesInDanger : public WholeGame {
 protected:
  using FilesByName = std::map<std::string, std::string>;

  static WalletManager& Wallet() { return QvPlayerSettings::instance()->walletManager(); }

  static void Start(const FilesByName& files) {
    Statics::Reset();
    Log::Keep();
    Files::KeepInMemory();
    Register<ConfigBase>();
    Register<AudioMixer>();
    for (auto& [name, bytes] : files) Files::Write(name, bytes);
  }

  // Saves as stages do: first what the stage takes, then the win with its coins as owed, then the coins.
  static void PlayStage(bool isPaid) {
    {
      const SavedTogether start;
      PlayerInventory::instance()->Add(QvMatch3::BoosterType::BombBooster, 1);
      Wallet().BuyItem(10, CurrencyType::coins);
    }
    {
      const SavedTogether win;
      Wallet().AddCurrency(CurrencyType::diamonds, 1);
      OwedCoins::Add(50);
    }
    if (isPaid) OwedCoins::Pay();
  }

  // Flips one bit in each byte of the preferences in turn, and counts the player's coins after the next
  // start.
  static std::map<int64_t, int> CoinsAfterDamage(const FilesByName& files) {
    std::map<int64_t, int> counts;
    for (size_t i = 0; i < files.at("preferences").size(); ++i) {
      FilesByName damaged = files;
      damaged["preferences"][i] ^= static_cast<char>(1 << i % 8);
      Start(damaged);
      OwedCoins::Pay();
      ++counts[Wallet().CurrencyCount(CurrencyType::coins)];
    }
    return counts;
  }
};

TEST_F(SavesInDanger, ADamagedByteTakesNoCoinsAndPaysNoneTwice) {
  Start({});
  for (int stage = 0; stage < 5; ++stage) PlayStage(stage < 4);
  FilesByName files;
  for (const char* name : {"preferences", "preferences.copy", "player.bytes", "playerInventory.bytes"})
    files[name] = Files::Read(name).value();
  const auto places = static_cast<int>(files["preferences"].size());
  EXPECT_EQ(CoinsAfterDamage(files), (std::map<int64_t, int>{{300, places}}));

  // Earlier versions left no copy. Without it the coins that were owed last may be missing, but no others.
  files.erase("preferences.copy");
  const auto counts = CoinsAfterDamage(files);
  for (auto& [coins, count] : counts) {
    EXPECT_TRUE(coins == 250 || coins == 300) << coins << " coins in " << count << " places of " << places;
  }
  EXPECT_GT(counts.at(300), places / 2);
}

TEST_F(SavesInDanger, TheHomeSaysOnceThatTheDiskIsFull) {
  TemporaryFolder folder;
  const std::string said = SmallDisk::Try(folder.path, 300, [&] {
    Files::UseFolder(folder.path);
    QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
    QvPlayerSettings::instance()->Save();
    SmallDisk::Fill(folder.path);
    SteppedClock clock;
    Clock::Use(&clock);
    App app({.scene = "MainUI", .screen = App::Screen::None});
    std::string heard;
    for (int frame = 0; frame < 400; ++frame) {
      clock.seconds += 0.05;
      app.Frame();
      auto* dialog = TopScreen() == "TextDialog" ? World::Find<TextDialog>() : nullptr;
      if (!dialog || dialog->time < 1) continue;
      heard += dialog->textLabel->text.substr(0, 19) + "; ";
      dialog->ButtonCallback_OnClick();
    }
    return heard;
  });
  if (said == "no disk") GTEST_SKIP() << "no small disk can be mounted here";
  EXPECT_EQ(said.find("This device is full"), said.rfind("This device is full")) << said;
  EXPECT_TRUE(said.starts_with("This device is full")) << said;
}

}  // namespace
