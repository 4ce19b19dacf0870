#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "game/sdk/AdsController.h"
#include "game/sdk/Sdk.h"
#include "tests/engine/ui/UiTest.h"
#include "tests/game/sdk/TestPublisher.h"

namespace {

using Orvane::Utils::AdsController;
using Orvane::Utils::FailedEventArgs;

struct Asker : Component {};

class Ads : public UiTest {
 protected:
  std::string heard;  // the answers to all requests, in order

  void SetUp() override {
    UiTest::SetUp();
    Files::KeepInMemory();
    Orvane::Utils::RegisterSdk();
  }

  void Start() {
    Load(R"({"name": "Publisher", "Orvane.Utils.AdsController": {}})");
    Frame();
  }

  void Ask(const std::string& who = "") {
    AdsController::ShowRewardVideo(
        [=, this](int) { heard += who + "reward "; },
        [=, this](const FailedEventArgs& args) { heard += who + "fail" + std::to_string(args.Code) + " "; });
  }

  Steps Wait(Answer<bool> paid) { heard += co_await paid ? "yes " : "no "; }
};

TEST_F(Ads, AVideoPaysOnceAndItsAskerHearsHowItEnded) {
  struct Case {
    const char* happens;
    const char* heard;
  };
  for (auto [happens, expected] :
       {Case{"open reward close", "reward "}, Case{"open reward reward close reward", "reward "},
        Case{"open close reward", "reward "}, Case{"open close", "fail2 "},
        Case{"open close pause reward reward", "fail2 reward "}, Case{"refuse", "fail0 "},
        Case{"refuse open reward close", "fail0 reward "}, Case{"", "fail2 "}}) {
    auto publisher = TestPublisher::Join();
    publisher->video = happens;
    Start();
    Clock::SetTimeScale(0);
    heard.clear();
    Ask();
    EXPECT_EQ(heard, "") << "nothing happens within the call";
    Frames(11);
    EXPECT_EQ(heard, expected) << happens;
    publisher->video = "open reward close";
    heard.clear();
    Ask();
    Frames(1);
    EXPECT_EQ(heard, "reward ") << "the next one, after: " << happens;
    TearDown();
    SetUp();
  }
}

TEST_F(Ads, WhileOneIsAskedForAnotherRequestDoesNothing) {
  auto publisher = TestPublisher::Join();
  Start();
  Ask("a ");
  Frame();
  Ask("b ");
  Frames(1);
  EXPECT_EQ(heard, "a reward ");
  EXPECT_EQ(publisher->Count("video"), 1);
}

// A player who can ask again no longer sees the old video.
TEST_F(Ads, AVideoThatNeverClosesIsInNobodysWay) {
  auto publisher = TestPublisher::Join();
  publisher->video = "open";
  Start();
  Ask("a ");
  Frames(0.5f);
  Ask("b ");
  EXPECT_EQ(heard, "") << "the second tap is ignored";
  Frames(2);
  publisher->video = "open reward close";
  Ask("c ");
  Frames(1);
  EXPECT_EQ(heard, "a fail2 c reward ");

  publisher->video = "open";
  Ask("d ");
  Frames(61);
  EXPECT_EQ(heard, "a fail2 c reward d fail2 ") << "every request gets an answer";
}

TEST_F(Ads, ALateRewardIsThatOfTheVideoBefore) {
  auto publisher = TestPublisher::Join();
  publisher->video = "open close pause reward";
  Start();
  Ask("a ");
  Frames(1.1f);
  publisher->video = "pause open reward close";
  Ask("b ");
  Frames(2);
  EXPECT_EQ(heard, "a fail2 a reward b reward ");
}

TEST_F(Ads, ASequenceWaitsForTheEnd) {
  auto publisher = TestPublisher::Join();
  Start();
  auto* asker = World::Create("Asker")->Add<Asker>();
  auto ask = [&] {
    Answer<bool> paid;
    AdsController::ShowRewardVideo([this](int) { heard += "reward "; }, paid);
    asker->Run(Wait(paid));
  };
  ask();
  Frames(1);
  EXPECT_EQ(heard, "reward yes ");

  heard.clear();
  publisher->video = "open close";
  ask();
  Frames(1);
  EXPECT_EQ(heard, "no ");

  heard.clear();
  publisher->video = "open reward close";
  ask();
  ask();
  Frame();
  EXPECT_EQ(heard, "no ") << "the second request is refused";
  asker->object().Destroy();
  Frames(1);
  EXPECT_EQ(heard, "no reward ") << "the reward is paid, although the waiting object is gone";

  heard.clear();
  publisher->isLoaded = false;
  asker = World::Create("Asker")->Add<Asker>();
  ask();
  Frame();
  EXPECT_EQ(heard, "no ");
}

TEST_F(Ads, WithoutAPublisherNothingIsLoaded) {
  for (bool controller : {false, true}) {
    if (controller) Start();
    heard.clear();
    EXPECT_FALSE(AdsController::IsRewardVideoLoaded());
    Ask();
    AdsController::ShowInterstitial([this] { heard += "closed "; }, [this] { heard += "clicked "; });
    EXPECT_EQ(heard, "fail1 closed ");
  }
}

TEST_F(Ads, APublisherMayComeLate) {
  Start();
  EXPECT_FALSE(AdsController::IsRewardVideoLoaded());
  TestPublisher::Join();
  EXPECT_TRUE(AdsController::IsRewardVideoLoaded());
}

TEST_F(Ads, InDemoModeAVideoPaysWithoutBeingShown) {
  auto publisher = TestPublisher::Join({{"demoAd", "y"}});
  publisher->isLoaded = false;
  Start();
  AdsController::Instance()->OnRewardVideoAdClosed = [this] { heard += "closed "; };
  EXPECT_TRUE(AdsController::IsRewardVideoLoaded());
  Ask();
  Frames(0.09f);
  EXPECT_EQ(heard, "");
  Frames(0.05f);
  EXPECT_EQ(heard, "reward ");
  Frames(0.6f);
  EXPECT_EQ(heard, "reward closed ");
  EXPECT_EQ(publisher->Count("video"), 0);
}

TEST_F(Ads, AnInterstitialTellsClicksAndItsEnd) {
  auto publisher = TestPublisher::Join();
  publisher->interstitial = "open click click close";
  Start();
  auto show = [&] {
    heard.clear();
    AdsController::ShowInterstitial([this] { heard += "closed "; }, [this] { heard += "clicked "; });
    Frames(1);
    return heard;
  };
  EXPECT_EQ(show(), "clicked clicked closed ");
  AdsController::Instance()->RemoveAds();
  EXPECT_EQ(show(), "closed ");
  EXPECT_EQ(publisher->Count("interstitial"), 1);
  Ask();
  Frames(1);
  EXPECT_EQ(heard, "closed reward ") << "a loaded video can still be watched";
  EXPECT_EQ(Preferences::GetInt("No_Ads"), 1);
}

TEST_F(Ads, TheSecondSceneBringsNoSecondController) {
  TestPublisher::Join();
  Start();
  auto* first = AdsController::Instance();
  Start();
  EXPECT_EQ(AdsController::Instance(), first);
  EXPECT_EQ(World::Count<AdsController>(), 1);
  World::Unload("Test");
  EXPECT_TRUE(AdsController::IsRewardVideoLoaded());
}

}  // namespace
