// A screen of content/objects/screens in front of a home with a panel for coins and stars, whose player has
// 100 coins and 3 stars.
#pragma once

#include "engine/scene/Screen.h"
#include "game/economy/Economy.h"
#include "game/economy/dialogs/BuyBoosterDialog.h"
#include "game/economy/dialogs/CurrencyPanel.h"
#include "game/economy/dialogs/LivesCountDisplay.h"
#include "game/match3/levels/BoardAssets.h"
#include "game/match3/screens/PreGameDialog.h"
#include "game/match3/screens/WinScreen.h"
#include "game/match3/stages/Stages.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/AdsController.h"
#include "game/sdk/Sdk.h"
#include "tests/game/sdk/TestPublisher.h"
#include "tests/game/shell/ShellTest.h"

namespace QvMatch3 {

class StageScreenTest : public ShellTest {
 protected:
  std::shared_ptr<TestPublisher> publisher;

  void SetUp() override {
    ShellTest::SetUp();
    Orvane::Utils::RegisterSdk();
    RegisterEconomy();
    RegisterBoardAssets();
    RegisterStages();
    Register<BuyBoosterDialog>();
    Register<CurrencyCountLabel>();
    Register<CurrencyDisplay>();
    Register<CurrencyPanel>();
    Register<LivesCountDisplay>();
    Register<LostLife>();
    Register<PreGameDialog>();
    Register<PreGameDialogBoosterPrefab>();
    Register<PreGameDialogGoalsPrefab>();
    Register<RankedBoostersContainer>();
    Register<WinScreen>();
    Register<WinScreenCoins>();
    Register<WinScreenStar>();
    publisher = TestPublisher::Join();
  }

  void TearDown() override {
    for (auto& line : Log::Lines()) EXPECT_NE(line.level, Log::Level::Error) << line.text;
    ShellTest::TearDown();
  }

  void LoadScreen(const std::string& name) {
    Load(Concat(R"({"name": "Nav", "QvMatch3.NavigationManager": {"objectsList": [
              {"object": "Screens/Home"}, {"object": "Screens/Buy"}, {"object": "Screens/)",
                name, R"("}], "layerToLoadAtStart": "Home"}},
            {"name": "Publisher", "Orvane.Utils.AdsController": {}, "Orvane.Utils.SdkProxyController": {}},
            {"name": "Screens", "rect": "fill", "children": [
              {"name": "Home", "rect": "fill", "children": [
                {"name": "Panel", "rect": {"anchor": [0, 1]}, "CurrencyPanel": {"currencyDisplays": ["./Coins", "./Stars"]},
                 "children": [
                   {"name": "Coins", "rect": {"offset": [100, -90]}, "Label": {},
                    "CurrencyDisplay": {"countLabel": ".", "currencySymbol": ".", "currencyType": "coins",
                                        "particleCreator": {"settings": [
                                          {"name": "Shine", "template": "Shine", "parent": "Screens/Home/Panel/Coins"}]}}},
                   {"name": "Stars", "rect": {"offset": [400, -90]}, "Label": {},
                    "CurrencyDisplay": {"countLabel": ".", "currencySymbol": ".", "currencyType": "diamonds"}}]}]},
              {"place": "screens/)",
                name, R"("},
              {"name": "Buy", "BuyBoosterDialog": {}}]},
            {"name": "Shine", "active": false})"));
    Wallet().SetCurrency(CurrencyType::coins, 100);
    Wallet().SetCurrency(CurrencyType::diamonds, 3);
    Frames(0.1f);
  }

  void Tap(const Object& object) {
    const RectTransform& rect = *object.rect();
    Click(Vector2(rect.ToWorld(Vector3(rect.rect().Center(), 0))) + Screen::Size() / 2.0f);
  }

  static WalletManager& Wallet() { return QvPlayerSettings::instance()->walletManager(); }
  static int64_t Coins() { return Wallet().CurrencyCount(CurrencyType::coins); }
  static CurrencyPanel& Panel() { return *World::Find("Screens/Home/Panel")->Get<CurrencyPanel>(); }
  const std::string& Shown(const char* display) {
    return Get<Label>(Concat("Screens/Home/Panel/", display)).text;
  }
};

}  // namespace QvMatch3
