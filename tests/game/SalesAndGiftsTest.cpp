// Sales for coins and gifts, through the buttons that players press. Each costs once, pays once, and belongs
// to the player whatever happens to the screen.
#include "engine/app/Application.h"
#include "engine/base/Content.h"
#include "engine/store/Preferences.h"
#include "engine/ui/InputModule.h"
#include "game/core/QvNotificationCenter.h"
#include "game/core/Ticks.h"
#include "game/economy/EconomyEvents.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/dialogs/BuyBoosterDialog.h"
#include "game/economy/dialogs/BuyPowerupDialog.h"
#include "game/economy/dialogs/CurrencyPanel.h"
#include "game/economy/dialogs/DailyGiftsScreen.h"
#include "game/economy/dialogs/DailyGiftsScreenGiftCard.h"
#include "game/economy/dialogs/GiftBoxDisplay.h"
#include "game/economy/dialogs/GiftBoxScreen.h"
#include "game/economy/dialogs/LivesCountDisplay.h"
#include "game/economy/dialogs/OutOfLivesDialog.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/profile/QvPlayerSettings.h"
#include "tests/game/WholeGame.h"
#include "tests/game/sdk/TestPublisher.h"
#include "tests/support/PassFrame.h"
#include "tests/support/Person.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using QvMatch3::BoosterType;
using QvMatch3::Match3StagesDB;
using QvMatch3::NavigationManager;

class SalesAndGifts : public WholeGame {
 protected:
  const std::string lives = "Dialogs/OutOfLivesDialog", booster = "Dialogs/BuyBoosterDialog",
                    coins = "Dialogs/FreeCoinsDialog", box = "Screens/GiftBoxScreen",
                    daily = "Screens/DailyGiftsScreen";
  SteppedClock clock;
  std::shared_ptr<TestPublisher> publisher;
  std::string heard;  // by the code that opened a dialog

  void SetUp() override { StartAgain(); }
  bool isFirstEvening() const override { return true; }  // the player settles in later, in StartAgain
  void TearDown() override {
    EXPECT_EQ(Log::Count(Log::Level::Error), 0);
    WholeGame::TearDown();
  }

  void StartAgain(const std::string& objects = "") {
    WholeGame::SetUp();
    Content::AddFile("scenes/Objects.json", Concat("{\"objects\": [", objects, "]}"));
    Clock::Use(&clock);
    Files::UseFolder(folder_.path);
    SettleIn();
    publisher = TestPublisher::Join();
    Player().Model()->acceptedTermsOfService = true;
    ASSERT_TRUE(World::LoadNow(objects.empty() ? "MainUI" : "Objects"));
    Wait(0.5);
  }

  void Wait(double seconds) {
    for (double end = clock.seconds + seconds; clock.seconds < end;) {
      Application::RunCalls();
      PassFrame(clock, 0.02);
    }
  }
  void PassHours(double hours) { clock.startTicks += static_cast<int64_t>(hours * Ticks::perHour); }

  // The element in front at this place receives the tap.
  void Tap(const std::string& path) {
    Object* object = World::Find(path);
    ASSERT_TRUE(object && object->active()) << path;
    const Vector2 place = Person::PlaceOf(*object);
    const Element* touched = Element::At(place);
    EXPECT_TRUE(touched && touched->object().Path().starts_with(object->Path())) << path;
    InputModule::Press(0, place);
    InputModule::Release(0, place);
    Wait(0.5);
  }
  void PressBack() {
    InputModule::Key(KeyCode::Back);
    Wait(0.5);
  }

  static std::string Text(const std::string& path) { return World::Find(path)->Get<Label>()->text; }
  template <class T>
  static T& Screen() {
    return *NavigationManager::instance()->GetObject<T>();
  }

  static QvPlayerSettings& Player() { return *QvPlayerSettings::instance(); }
  static int64_t Coins() { return Player().walletManager().CurrencyCount(CurrencyType::coins); }
  static void SetCoins(int count) { Player().walletManager().SetCurrency(CurrencyType::coins, count); }
  static int Lives() { return EnergyManager::instance()->ownedPlayCoins(); }
  static void SetLives(int count) { EnergyManager::instance()->SetOwnedPlayCoins(count); }
  static int64_t Owned(BoosterType type) { return PlayerInventory::instance()->OwnedCount(type); }

  // Opens the dialog as when a stage can't start. The player goes on as soon as there is a life.
  void ShowLives() {
    auto goOn = [this](const char* why) {
      heard += Concat(why, Screen<OutOfLivesDialog>().Hide() ? "! " : " ");
    };
    Screen<OutOfLivesDialog>().Show(
        LivesPriceConfig::instance()->GetPriceForLevelOrDefault(0), [=] { goOn("all"); },
        [=] { goOn("one"); }, [this] { heard += "closed "; });
    Wait(0.5);
  }
  void ShowBooster(BoosterType type) {
    BuyBoosterDialog::Show(
        {BoostersDB::instance()->Booster(type), [this](bool yes) { heard += yes ? "yes " : "no "; }});
    Wait(0.5);
  }
  void ShowDaily() {
    NavigationManager::instance()->Push(&Screen<DailyGiftsScreen>(), false);
    Wait(0.5);
  }
  void OpenBox() {
    Wait(1.2);
    for (int i = 0; i < 2; ++i) Tap(box + "/Tap");
    EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  }

  void SellForMoney() {
    publisher->appInfo["iap"] = "true";
    for (int id = 0; auto& product : OffersDB::instance()->products)
      publisher->payPoints.push_back({.id = ++id, .code = product.productID, .localizedPriceString = "$2"});
  }

  std::string Balance() {
    auto& day = GiftsDefinitionDB::instance()->dailyGifts;
    auto* gift = GiftsDefinitionDB::instance()->currentGift();
    return Concat(Coins(), " coins, ", Lives(), " lives, ", Owned(BoosterType::BombBooster), " bombs, ",
                  Owned(BoosterType::VerticalRocketBooster), " rockets, day ",
                  day.currentGiftIndex() + day.IsGot(), ", gift after ", gift->totalStagesPassedToGive);
  }

 private:
  TemporaryFolder folder_;
};

// Lives.

TEST_F(SalesAndGifts, ARefillWithoutAnyLifeLeadsOnOnce) {
  SetLives(0);
  SetCoins(500);
  ShowLives();
  EXPECT_EQ(Text(lives + "/Look/Panel/Refill/Price"), "500");
  QvNotificationCenter::instance()->defaultEventDispatcher()->AssignListener(
      typeid(Analytics::LivesRefillBoughtEvent),
      [this](Event&) { heard += Concat("told with ", Coins(), " coins and ", Lives(), " lives, "); });
  Tap(lives + "/Look/Panel/Refill");
  EXPECT_EQ(heard, "told with 500 coins and 0 lives, closed one! all ");
  EXPECT_EQ(Lives(), 5);
  EXPECT_EQ(Coins(), 0);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
}

TEST_F(SalesAndGifts, ALifeThatGrowsBackLeadsOn) {
  SetLives(0);
  ShowLives();
  PassHours(4.0 / 60);
  Wait(1.1);
  EXPECT_EQ(heard, "");
  PassHours(1.0 / 60);
  Wait(1.1);
  EXPECT_EQ(heard, "closed one! ");
}

TEST_F(SalesAndGifts, ALifeThatGrowsBackBehindTheShopLeadsOn) {
  SetLives(0);
  SetCoins(0);
  ShowLives();
  Tap(lives + "/Look/Panel/Refill");
  EXPECT_EQ(TopScreen(), "FreeCoinsDialog");
  PassHours(5.0 / 60);
  Wait(1.1);
  EXPECT_EQ(heard, "");
  PressBack();
  EXPECT_EQ(heard, "closed one! ");
}

TEST_F(SalesAndGifts, WhoHasAllLivesOrMorePaysNothing) {
  for (int count : {5, 7}) {
    SetLives(count);
    SetCoins(1000);
    heard.clear();
    ShowLives();
    Screen<OutOfLivesDialog>().ButtonCallback_RefillLives();
    EXPECT_EQ(heard, "closed ");
    EXPECT_EQ(Lives(), count);
    EXPECT_EQ(Coins(), 1000);
  }
}

TEST_F(SalesAndGifts, CoinsThatWereShortAreThereAfterAVideo) {
  SetLives(2);
  SetCoins(260);
  ShowLives();
  EXPECT_EQ(Text(lives + "/Look/Panel/Refill/Price"), "300");
  Tap(lives + "/Look/Panel/Refill");
  EXPECT_EQ(TopScreen(), "FreeCoinsDialog");
  EXPECT_FALSE(Shows(lives));
  Tap(coins + "/Look/Panel/Video");
  EXPECT_TRUE(Shows(lives));
  EXPECT_EQ(Text(lives + "/Look/Coins/Count"), "310");
  EXPECT_EQ(heard, "");
  Tap(lives + "/Look/Panel/Refill");
  EXPECT_EQ(heard, "closed all! ");
  EXPECT_EQ(Coins(), 10);
}

TEST_F(SalesAndGifts, AVideoThatPaysLateGivesItsLifeAndOpensNothing) {
  SetLives(0);
  publisher->video = "open close pause reward";
  ShowLives();
  Tap(lives + "/Look/Panel/Video");
  PressBack();
  EXPECT_EQ(heard, "closed ");
  Wait(3);
  EXPECT_EQ(Lives(), 1);
  EXPECT_EQ(heard, "closed ");
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
}

// Boosters.

TEST_F(SalesAndGifts, ABoosterIsBoughtOrWatchedForOnce) {
  struct {
    int coins;
    const char *button, *heard;
    int coinsLeft, owned;
  } cases[] = {{600, "Buy", "yes ", 0, 3}, {600, "Video", "yes ", 600, 1}, {600, "Close", "no ", 600, 0}};
  for (auto& c : cases) {
    SetCoins(c.coins);
    PlayerInventory::instance()->SetOwned(BoosterType::DiscoBooster, 0);
    heard.clear();
    ShowBooster(BoosterType::DiscoBooster);
    Tap(booster + "/Look/Panel/" + c.button);
    EXPECT_FALSE(Shows(booster));
    EXPECT_EQ(heard, c.heard) << c.button;
    EXPECT_EQ(Coins(), c.coinsLeft) << c.button;
    EXPECT_EQ(Owned(BoosterType::DiscoBooster), c.owned) << c.button;
    EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  }
}

TEST_F(SalesAndGifts, WhoIsSentForCoinsComesBackToWhatTheyWereFor) {
  SetCoins(560);
  ShowBooster(BoosterType::DiscoBooster);
  for (const char* way : {"Close", "Video"}) {
    Tap(booster + "/Look/Panel/Buy");
    EXPECT_EQ(TopScreen(), "FreeCoinsDialog");
    EXPECT_FALSE(Shows(booster));
    Tap(Concat(coins, "/Look/Panel/", way));
    EXPECT_TRUE(Shows(booster));
    EXPECT_EQ(heard, "");
  }
  EXPECT_EQ(Text(booster + "/Look/CoinCount/Count"), "610");
  Tap(booster + "/Look/Panel/Buy");
  EXPECT_EQ(std::exchange(heard, ""), "yes ");
  EXPECT_EQ(Coins(), 10);

  // A player without coins may buy a pack that contains the booster itself.
  ShowBooster(BoosterType::BombBooster);
  Tap(booster + "/Look/Panel/Buy");
  PlayerInventory::instance()->Add(BoosterType::BombBooster, 2);
  PressBack();
  EXPECT_EQ(heard, "yes ");
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
}

TEST_F(SalesAndGifts, AVideoPaysWhatItWasWatchedFor) {
  publisher->video = "open close pause reward";
  ShowBooster(BoosterType::BombBooster);
  Tap(booster + "/Look/Panel/Video");
  PressBack();
  ShowBooster(BoosterType::DiscoBooster);
  Wait(3);
  EXPECT_EQ(Owned(BoosterType::BombBooster), 1);
  EXPECT_EQ(Owned(BoosterType::DiscoBooster), 0);
  EXPECT_TRUE(Shows(booster)) << "it still sells the other one";
  EXPECT_EQ(heard, "no ");
}

// Gift packs for money.

TEST_F(SalesAndGifts, GiftPacksAreSoldSoManyTimesADay) {
  SellForMoney();
  const std::string thanks = "Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap";
  for (int i = 0; i < 3; ++i) {
    ShowBooster(BoosterType::DiscoBooster);
    Tap(booster + "/Look/Panel/GiftPack/Buy");
    EXPECT_FALSE(Shows(booster));
    EXPECT_EQ(std::exchange(heard, ""), "yes ");
    Tap(thanks);
  }
  EXPECT_EQ(Owned(BoosterType::DiscoBooster), 15);
  ShowBooster(BoosterType::DiscoBooster);
  EXPECT_FALSE(Shows(booster + "/Look/Panel/GiftPack"));
  BuyBoosterDialog::Hide();

  const std::string powerup = "Dialogs/BuyPowerupDialog", pack = powerup + "/Look/Panel/GiftPack";
  auto showPowerup = [&] {
    BuyPowerupDialog::Show(
        {&PowerupsDB::instance()->powerups[0], [this](bool yes) { heard += yes ? "yes " : "no "; }});
    Wait(0.5);
  };
  showPowerup();
  EXPECT_EQ(Text(pack + "/Buy/Label"), "$2");
  EXPECT_EQ(Text(pack + "/Goods/Bombs/Count"), "x3");
  publisher->payment = "cancel";
  Tap(pack + "/Buy");
  EXPECT_TRUE(Shows(powerup));
  publisher->payment = "success";
  Tap(pack + "/Buy");
  EXPECT_EQ(heard, "yes ");
  Tap(thanks);
  showPowerup();
  EXPECT_FALSE(Shows(pack));
}

TEST_F(SalesAndGifts, AGiftPackWithLivesGoesWhileTheyAreUnlimited) {
  SellForMoney();
  SetLives(1);
  ShowLives();
  const std::string pack = lives + "/Look/Panel/GiftPack";
  EXPECT_FALSE(Shows(pack + "/Video") || Shows(pack + "/Get"));
  Tap(pack + "/Buy");
  EXPECT_EQ(EnergyManager::instance()->limitedEnergyTimespanLeft() / Ticks::perHour, 11);
  EXPECT_FALSE(Shows(pack));
}

TEST_F(SalesAndGifts, WhoPaysForLivesIsLedBackToTheStage) {
  SellForMoney();
  SetLives(0);
  Tap("Screens/DecorateRoomScreen/Play");
  Tap("Dialogs/PreGameDialog/Look/Panel/Play");
  ASSERT_EQ(TopScreen(), "OutOfLivesDialog");
  Tap(lives + "/Look/Panel/GiftPack/Buy");
  Tap("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap");
  EXPECT_EQ(TopScreen(), "PreGameDialog");
  EXPECT_FALSE(Shows(lives));
}

TEST_F(SalesAndGifts, WhereNothingIsSoldForMoneyLivesTakeThreeVideos) {
  ShowBooster(BoosterType::DiscoBooster);
  EXPECT_FALSE(Shows(booster + "/Look/Panel/GiftPack"));
  BuyBoosterDialog::Hide();
  SetLives(1);
  ShowLives();
  const std::string pack = lives + "/Look/Panel/GiftPack";
  EXPECT_FALSE(Shows(pack + "/Buy"));
  for (int seen = 0; seen < 3; ++seen) {
    EXPECT_FALSE(Shows(pack + "/Get"));
    EXPECT_EQ(Text(pack + "/Video/Label"), Concat(seen, " / 3"));
    Tap(pack + "/Video");
  }
  EXPECT_FALSE(Shows(pack + "/Video"));
  Tap(pack + "/Get");
  EXPECT_EQ(EnergyManager::instance()->limitedEnergyTimespanLeft() / Ticks::perHour, 1);
  EXPECT_FALSE(Shows(pack));
  EXPECT_EQ(Preferences::GetInt("_unlimited_life_free_count"), 0);
}

// Gifts.

TEST_F(SalesAndGifts, AGiftBoxPaysOnceHoweverOftenItIsSeen) {
  SetCoins(0);
  auto& screen = Screen<GiftBoxScreen>();
  auto& nav = *NavigationManager::instance();
  screen.Show({.title = "Well done", .giftsDefinition = {{Gift::CreateCoins(70), Gift::CreateEnergy(2)}}});
  EXPECT_EQ(Coins(), 70);
  EXPECT_EQ(World::Find(box + "/Look/Open/Gifts")->children().back()->Find("Count")->Get<Label>()->text,
            "2hr");
  nav.Push(&Screen<DailyGiftsScreen>(), false);
  nav.Remove(&Screen<DailyGiftsScreen>(), true);
  EXPECT_TRUE(Shows(box));
  OpenBox();
  EXPECT_EQ(Coins(), 70);
  screen.Show({.giftsDefinition = {{Gift::CreateCoins(70)}}});
  EXPECT_EQ(Coins(), 140);
  EXPECT_FALSE(Shows(box + "/Look/Title")) << "no ribbon without words";
  Wait(1.2);
  PressBack();
  EXPECT_TRUE(Shows(box + "/Look/Open")) << "it opens the box as a tap does";
  PressBack();
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
}

// Developers may switch the screen on without calling Show.
TEST_F(SalesAndGifts, ABoxThatIsOnlySwitchedOnShowsAGiftOfEachKind) {
  for (int i = 0; i < 2; ++i) {
    World::Find(box)->SetActive(true);
    World::Find(box)->SetActive(false);
  }
  EXPECT_EQ(Coins(), 1100);
}

TEST_F(SalesAndGifts, GiftsStandInARowAboutTheMiddle) {
  auto& screen = Screen<GiftBoxScreen>();
  screen.padding = 10;
  GiftsDefinition set;
  for (int count : {1, 2, 3}) {
    set.Add(Gift::CreateCoins(count));
    screen.Show({.giftsDefinition = set});
    float place = -117.0f * static_cast<float>(count - 1);
    for (auto* item : World::Find(box + "/Look/Open/Gifts")->GetAllBelow<GiftBoxScreenGiftItem>()) {
      if (!item->object().activeSelf()) continue;
      EXPECT_FLOAT_EQ(item->transform().LocalPosition().x, place) << count;
      place += 234;
    }
    EXPECT_FLOAT_EQ(place, 117.0f * static_cast<float>(count + 1));
    NavigationManager::instance()->Remove(&screen, true);
  }
}

// The free gift of a day can be taken once, once more for a video, and not a third time.
TEST_F(SalesAndGifts, ADailyGiftIsThereOnceAndOnceMoreForAVideo) {
  const std::string mark = "Screens/DecorateRoomScreen/DailyGifts/Mark";
  SetCoins(0);
  EXPECT_TRUE(Shows(mark));
  ShowDaily();
  Tap(daily + "/Look/Get");
  EXPECT_EQ(Text(box + "/Look/Title/Label"), "Day 1 gift");
  OpenBox();
  EXPECT_EQ(Coins(), 50);
  EXPECT_FALSE(Shows(mark));
  ShowDaily();
  Screen<DailyGiftsScreen>().ButtonCallback_OnBackgroundClick();
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen") << "a tap beside the cards gives nothing more";
  ShowDaily();
  Tap(daily + "/Look/GetAgain");
  OpenBox();
  EXPECT_EQ(Coins(), 100);
  ShowDaily();
  EXPECT_FALSE(Shows(daily + "/Look/GetAgain"));
  Tap(daily + "/Look/Got");
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  EXPECT_EQ(Coins(), 100);

  PassHours(24);
  Wait(0.1);
  EXPECT_TRUE(Shows(mark));
  ShowDaily();
  Tap(daily + "/Look/GetTwice");
  OpenBox();
  EXPECT_EQ(Coins(), 100 + 2 * 75);
  ShowDaily();
  EXPECT_TRUE(Shows(daily + "/Look/Got"));
}

TEST_F(SalesAndGifts, TheCardsOfTheDaysFitIntoTheScreen) {
  auto& screen = Screen<DailyGiftsScreen>();
  screen.padding = 10;
  screen.screenSizePercent = 0.4f;
  ShowDaily();
  Object* cards = World::Find(daily + "/Look/Cards");
  EXPECT_FLOAT_EQ(cards->transform().scale.x, 0.4f * 1080 / (2 * 220 + 420 + 2 * 10));
  std::string places;
  for (auto* card : cards->GetAllBelow<DailyGiftsScreenGiftCard>()) {
    const Vector3 place = card->transform().LocalPosition();
    if (card->object().activeSelf()) places += Concat(place.x, ",", place.y, " ");
  }
  EXPECT_EQ(places, "-340,264 -110,264 -340,0 -110,0 -340,-264 -110,-264 220,0 ");
}

TEST_F(SalesAndGifts, MidnightBringsTheNextDayToWhoIsWatching) {
  SetCoins(0);
  clock.localOffset = 9 * Ticks::perHour;
  PassHours(14.99);  // half a minute to the player's midnight
  ShowDaily();
  Tap(daily + "/Look/Get");
  OpenBox();
  ShowDaily();
  publisher->video = "open close pause pause pause reward";
  Tap(daily + "/Look/GetAgain");
  EXPECT_FALSE(Shows(daily + "/Look/Get"));
  PassHours(0.01);
  Wait(0.1);
  EXPECT_TRUE(Shows(daily + "/Look/Get"));
  PressBack();
  Wait(4);
  EXPECT_EQ(Coins(), 100) << "yesterday's gift, as promised, though the screen is closed";
  ShowDaily();
  Tap(daily + "/Look/Get");
  OpenBox();
  EXPECT_EQ(Coins(), 175) << "today's was not touched by it";
}

TEST_F(SalesAndGifts, AVideoOverMidnightLeavesTheNextDayItsGift) {
  SetCoins(0);
  PassHours(23.99);
  ShowDaily();
  publisher->video = "open close pause pause pause reward";
  Tap(daily + "/Look/GetTwice");
  PassHours(0.01);
  Wait(4);
  EXPECT_EQ(Text(box + "/Look/Title/Label"), "Day 1 gift");
  OpenBox();
  EXPECT_EQ(Coins(), 2 * 50);
  ShowDaily();
  Tap(daily + "/Look/Get");
  EXPECT_EQ(Text(box + "/Look/Title/Label"), "Day 2 gift");
  OpenBox();
  EXPECT_EQ(Coins(), 2 * 50 + 75);
  ShowDaily();
  EXPECT_TRUE(Shows(daily + "/Look/GetAgain"));
}

// If the game is killed just before it saves, everything is as before, and the purchase can be made again.
TEST_F(SalesAndGifts, WhatIsPaidAndWhatItGivesAreSavedTogether) {
  std::function<void()> changes[] = {
      [&] { Tap(lives + "/Look/Panel/Refill"); },
      [&] { Tap(booster + "/Look/Panel/Buy"); },
      [&] { EXPECT_TRUE(GiftBoxScreen::ShowStageGift()); },
      [&] { Tap(daily + "/Look/Get"); },
  };
  std::function<void()> shown[] = {[&] { ShowLives(); }, [&] { ShowBooster(BoosterType::BombBooster); },
                                   [] {}, [&] { ShowDaily(); }};
  for (size_t i = 0; i < std::size(changes); ++i) {
    SetCoins(1000);
    SetLives(2);
    Match3StagesDB::instance()->SetPassedStages(5);
    shown[i]();
    const std::string before = Balance();
    changes[i]();
    const std::string after = Balance(), saved = *Files::Read("preferences");
    EXPECT_NE(after, before);
    Files::Write("preferences", saved.substr(0, saved.size() - 1));
    Files::Delete("preferences.copy");  // the copy is written after the file
    StartAgain();
    EXPECT_EQ(Balance(), before);
    Files::Write("preferences", saved);
    StartAgain();
    EXPECT_EQ(Balance(), after);
  }
}

// On a home.

TEST_F(SalesAndGifts, AHomeTellsWhatThereIs) {
  StartAgain(
      R"({"place": "ui/CurrencyPanel"}, {"place": "ui/LivesCountDisplay"}, {"place": "ui/GiftBoxDisplay"})");
  auto& panel = *World::Find("CurrencyPanel")->Get<CurrencyPanel>();
  SetCoins(1250);
  EXPECT_EQ(Text("CurrencyPanel/Coins/Count"), "100") << "rewards may still be flying there";
  panel.SetLabels();
  EXPECT_EQ(Text("CurrencyPanel/Coins/Count"), "1250");
  EXPECT_EQ(Text("CurrencyPanel/Stars/Count"), "3");
  EXPECT_FALSE(panel.DisplayForCurrency(CurrencyType::qvdollars));

  const std::string display = "LivesCountDisplay";
  auto fill = [](const std::string& path) { return World::Find(path)->Get<Image>()->fill; };
  SetLives(3);
  Wait(1.1);
  EXPECT_FLOAT_EQ(fill(display + "/Full"), 0.6f);
  EXPECT_EQ(Text(display + "/Timer/Label"), "04:59");
  World::Find(display)->Get<LivesCountDisplay>()->hearts = nullptr;
  Wait(1.1);
  EXPECT_EQ(Text(display + "/Timer/Label"), "3");
  SetLives(6);
  Wait(1.1);
  EXPECT_EQ(Text(display + "/Timer/Label"), "Full");
  EXPECT_EQ(Text(display + "/Count"), "6");
  PlayerInventory::instance()->BuyTimedItem(PlayerInventory::Item::FreeEnergyLimited, 2 * Ticks::perHour);
  Wait(1.1);
  EXPECT_EQ(Text(display + "/Timer/Label"), "01:59:59");
  EXPECT_TRUE(Shows(display + "/Endless") && !Shows(display + "/Full"));

  const std::string gift = "GiftBoxDisplay/Main";
  auto& giftDisplay = *World::Find("GiftBoxDisplay");
  for (int passed : {3, 5}) {
    Match3StagesDB::instance()->SetPassedStages(passed);
    giftDisplay.SetActive(false);
    giftDisplay.SetActive(true);
    EXPECT_EQ(Text(gift + "/Bar/Count"), Concat(passed, "/5"));
    EXPECT_FLOAT_EQ(fill(gift + "/Bar/Fill"), static_cast<float>(passed) / 5);
    EXPECT_EQ(Shows(gift + "/Open"), passed == 5);
  }
}

TEST_F(SalesAndGifts, AGiftBoxSaysHowManyLevelsAreLeft) {
  StartAgain(R"({"place": "ui/GiftBoxDisplay"}, {"place": "ui/Toast"})");
  const std::string gift = "GiftBoxDisplay/Main";
  auto& stages = *Match3StagesDB::instance();
  stages.SetPassedStages(3);
  Tap(gift);
  EXPECT_EQ(Text("Toast/Look/Text"), "2 more levels, and the gift is yours!");
  Wait(3);
  stages.SetPassedStages(4);
  Tap(gift);
  EXPECT_EQ(Text("Toast/Look/Text"), "One more level, and the gift is yours!");
  EXPECT_EQ(Text(gift + "/Bar/Count"), "4/5");
}

}  // namespace
