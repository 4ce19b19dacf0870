// What the win screen shows and pays, however the player leaves it.
#include "engine/ui/BackKey.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "tests/game/match3/screens/StageScreenTest.h"

namespace QvMatch3 {
namespace {

class Winning : public StageScreenTest {
 protected:
  std::string heard;  // by the home screen, in order
  Ref<WinScreen> screen;

  // The coins are in the wallet before the screen opens, as in the game.
  void Win(int coins) {
    if (!screen) {
      LoadScreen("WinScreen");
      screen = nav().GetObject<WinScreen>();
    }
    Object& home = *World::Find("Screens/Home");
    home.SetActive(false);
    const int64_t coinsBefore = Coins(), starsBefore = Wallet().CurrencyCount(CurrencyType::diamonds);
    Wallet().AddCurrency(CurrencyType::coins, coins);
    heard = "";
    screen->Show({.baseStageWonCoins = coins - coins / 2,
                  .additionalCoins = coins / 2,
                  .previousCoins = coinsBefore,
                  .previousStars = starsBefore,
                  .currentStars = starsBefore + 1,
                  .onComplete = [this] { heard += screen->object().active() ? "?" : " end"; },
                  .onMiddle =
                      [this, &home] {
                        home.SetActive(true);
                        heard += "middle";
                      },
                  .currencyPanel = &Panel(),
                  .starRect = World::Find("Screens/Home/Panel/Stars")->rect(),
                  .coinRect = World::Find("Screens/Home/Panel/Coins")->rect()});
  }

  void TapAnywhere() { Tap(screen->star->object()); }

  void Leave() {
    Frames(1.1f);
    TapAnywhere();
    Frames(2);
    EXPECT_EQ(heard, "middle end");
  }

  void TapOnOffer() { Tap(*screen->WatchVideo->Find("Watch")); }

  // Stops the slider in the middle, where it offers four times the coins.
  void AskForVideo(const char* happens) {
    publisher->video = happens;
    screen->WatchVideoSlider->SetValue(0.5f);
    TapOnOffer();
  }

  static std::vector<Object*> FlyingCoins() {
    auto all = World::Find("Screens/WinScreen/Coins/Icon/Flying")->children();
    all.erase(all.begin());  // the template
    return all;
  }
};

TEST_F(Winning, OneTapGoesOnAndNoneBeforeItIsAskedFor) {
  Win(50);
  Object* prompt = screen->tapToContinue->tapContainer;
  Frames(0.9f);
  EXPECT_FALSE(prompt->active());
  BackKey::Press();
  TapAnywhere();
  Frames(0.2f);
  EXPECT_TRUE(prompt->active());
  EXPECT_EQ(heard, "");
  BackKey::Press();
  Frames(0.1f);
  EXPECT_EQ(heard, "middle");
  EXPECT_FALSE(prompt->active());
  TapAnywhere();
  BackKey::Press();
  Frames(2);
  EXPECT_EQ(heard, "middle end");
  EXPECT_EQ(TopScreen(), "Home");
}

TEST_F(Winning, TheFirstCoinShowsTheOldBalanceAndTheLastTheNewOne) {
  for (int coins : {0, 1, 2, 50, 300}) {
    const std::string before = std::to_string(coins > 0 ? Coins() : 100);
    screen = nullptr;
    Win(coins);
    Frames(1.1f);
    TapAnywhere();
    std::vector<std::string> counts;
    bool isPanelLate = true;
    while (screen->object().active()) {
      Frame();
      if (counts.empty() || counts.back() != Shown("Coins")) counts.push_back(Shown("Coins"));
      if (std::exchange(isPanelLate, false)) {  // a home screen may show its panel a moment later
        Panel().Hide();
        Panel().Show();
        Frame();
      }
      ASSERT_LT(counts.size(), 110u);
    }
    EXPECT_EQ(counts.front(), "100") << coins;
    EXPECT_EQ(counts.back(), std::to_string(100 + coins));
    EXPECT_TRUE(std::ranges::is_sorted(counts, {}, [](auto& text) { return std::stoi(text); })) << coins;
    EXPECT_EQ(counts.size(), std::min<size_t>(counts.size(), static_cast<size_t>(coins) + 1));
    EXPECT_EQ(Shown("Stars"), "4") << "the panel counts the star, although the wallet still has 3";
    EXPECT_EQ(FlyingCoins().size(), static_cast<size_t>(std::min(coins, 100)));
    EXPECT_LE(World::Find("Screens/Home/Panel/Coins")->children().size(), 8u) << "too many shines at once";
  }
}

TEST_F(Winning, StarAndCoinsLandOnTheirDisplaysInEveryWindow) {
  struct {
    Vector2 from, to;
  } windows[] = {{{1080, 1920}, {1080, 1920}}, {{1080, 2400}, {1080, 2400}}, {{1440, 1920}, {1080, 2400}}};
  for (auto& window : windows) {
    Screen::FitInto(window.from);
    Win(20);
    Frames(1.1f);
    TapAnywhere();
    Frames(0.5f);
    Screen::FitInto(window.to);
    Frames(1.5f);
    auto beside = [&](const Transform& landed, const char* display) {
      auto& target = World::Find(Concat("Screens/Home/Panel/", display))->transform();
      return glm::distance(landed.Position(), target.Position());
    };
    EXPECT_LT(beside(screen->star->image->transform(), "Stars"), 1) << window.from.x;
    EXPECT_LT(beside(FlyingCoins().front()->transform(), "Coins"), 1) << window.from.x;
  }
}

TEST_F(Winning, TheOfferSaysWhatTheZoneUnderThePinIsWorth) {
  struct {
    float value;
    int level;
  } places[] = {{0, 2},      {0.2509f, 2}, {0.251f, 3}, {0.4269f, 3}, {0.427f, 4}, {0.5f, 4},
                {0.573f, 4}, {0.5731f, 3}, {0.749f, 3}, {0.7491f, 2}, {1, 2}};
  for (auto& place : places)
    EXPECT_EQ(WinScreen::GetWatchVideoLevel(place.value), place.level) << place.value;

  for (float frame : {0.01f, 0.04f}) {  // three times its length per second, at any frame rate
    Win(50);
    screen->WatchVideoSlider->SetValue(0);
    Frame(0.001f);
    for (float time = 0; time < 0.1599f; time += frame) Frame(frame);
    EXPECT_NEAR(screen->WatchVideoSlider->value, 0.48f, 0.01f);
    EXPECT_EQ(screen->WatchVideoLevel->text, "Get x4");
    EXPECT_EQ(screen->WatchVideoEarn->text, "+200");
    screen->Hide();
    Frames(0.5f);
  }
}

TEST_F(Winning, AVideoPaysOnceWheneverItsRewardComes) {
  struct {
    const char* happens;
    bool isWatchedFirst;  // otherwise the player continues at once
    const char* counted;  // when the coins have landed
  } cases[] = {{"open reward close reward", true, "300"},
               {"open close pause reward", true, "300"},
               {"open pause reward close", false, "300"},
               {"open pause pause pause reward close", false, "150"}};
  for (auto& c : cases) {
    publisher->asked.clear();
    screen = nullptr;
    Win(50);
    Frames(1.1f);
    AskForVideo(c.happens);
    TapOnOffer();
    if (c.isWatchedFirst) {
      Frames(2);
      EXPECT_FALSE(screen->WatchVideo->active());
      EXPECT_EQ(Get<Label>("Screens/WinScreen/Coins/Label").text, "+200");
    }
    TapAnywhere();
    while (screen->object().active()) Frame();
    EXPECT_EQ(Shown("Coins"), c.counted) << c.happens;
    Frames(4);
    EXPECT_EQ(Coins(), 300) << c.happens;
    EXPECT_EQ(Shown("Coins"), "300") << c.happens;
    EXPECT_EQ(publisher->Count("video"), 1);
  }
}

TEST_F(Winning, AVideoThatIsClosedEarlyLeavesNoDeadButton) {
  Win(50);
  Frames(1.1f);
  AskForVideo("open close");
  const float frozen = screen->WatchVideoSlider->value;
  Frame();
  EXPECT_EQ(screen->WatchVideoSlider->value, frozen);
  Frames(1);
  EXPECT_NE(screen->WatchVideoSlider->value, frozen);
  EXPECT_TRUE(screen->WatchVideo->active());
  EXPECT_EQ(Coins(), 150);
  publisher->video = "open close";
  Orvane::Utils::AdsController::ShowRewardVideo([](int) {});  // another part of the game asks first
  TapOnOffer();
  const float before = screen->WatchVideoSlider->value;
  Frames(0.1f);
  EXPECT_NE(screen->WatchVideoSlider->value, before);
  Frames(1);
  AskForVideo("open reward close");
  Frames(1);
  EXPECT_EQ(Coins(), 300);

  Leave();
  publisher->isLoaded = false;
  Win(50);
  EXPECT_FALSE(screen->WatchVideo->active()) << "no video is loaded";
}

TEST_F(Winning, AnAdvertisementMayPayForAClick) {
  for (int passed : {2, 3}) {
    for (const char* pays : {"true", "yes"}) {
      publisher->asked.clear();
      publisher->appInfo["ad_click_reward"] = pays;
      publisher->interstitial = "open click click close";
      screen = nullptr;
      Match3StagesDB::instance()->SetPassedStages(passed);
      Win(50);
      const bool isShown = passed >= 3;
      const int paid = isShown && std::string(pays) == "true" ? 500 : 0;
      Leave();
      EXPECT_EQ(publisher->Count("interstitial"), isShown);
      EXPECT_EQ(Coins(), 150 + paid);
      EXPECT_EQ(Shown("Coins"), std::to_string(150 + paid));
    }
  }
}

}  // namespace
}  // namespace QvMatch3
