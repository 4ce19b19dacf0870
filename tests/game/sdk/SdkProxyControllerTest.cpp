#include "engine/app/Application.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "game/core/ConfigBase.h"
#include "game/sdk/Sdk.h"
#include "game/sdk/SdkProxyController.h"
#include "tests/engine/ui/UiTest.h"
#include "tests/game/sdk/TestPublisher.h"

namespace {

using Orvane::Api::PayPoint;
using Orvane::Utils::FailedEventArgs;
using Orvane::Utils::SdkProxyController;

class Sdk : public UiTest {
 protected:
  std::string heard;

  void SetUp() override {
    UiTest::SetUp();
    Files::KeepInMemory();
    Orvane::Utils::RegisterSdk();
  }

  static SdkProxyController& sdk() { return *SdkProxyController::Instance(); }

  void Start() {
    Load(R"({"name": "Publisher", "Orvane.Utils.SdkProxyController": {}})");
    Frame();
  }

  auto Hear(const std::string& what) {
    return [=, this] { heard += what + " "; };
  }
  auto HearWhy(const std::string& what) {
    return [=, this](const FailedEventArgs& args) { heard += Concat(what, args.Code, args.Message, " "); };
  }
  void Pay(const std::string& who = "") {
    sdk().Pay(7, "Coins", 600, Hear(who + "paid"), HearWhy(who + "failed"), Hear(who + "canceled"));
  }
};

TEST_F(Sdk, APaymentIsAnsweredOnceAMomentLater) {
  auto publisher = TestPublisher::Join();
  Start();
  Clock::SetTimeScale(0);
  for (auto [answer, expected] : {std::pair{"success", "paid "}, {"failure", "failed3no money "}}) {
    publisher->payment = answer;
    heard.clear();
    Pay();
    Frames(0.1f);
    EXPECT_EQ(heard, "") << "the publisher has answered, but its screen is still there";
    Frames(0.1f);
    EXPECT_EQ(heard, expected);
  }
  publisher->payment = "success success";
  heard.clear();
  Pay();
  Frames(1);
  EXPECT_EQ(heard, "paid ");
  publisher->payment = "cancel";
  heard.clear();
  Pay();
  Frames(0.05f);
  EXPECT_EQ(heard, "canceled ") << "at once";
  EXPECT_EQ(publisher->Count("Pay 7  Coins 600"), 4);
}

TEST_F(Sdk, TheAnswerGoesToWhoAskedLast) {
  TestPublisher::Join();
  Start();
  Pay("a ");
  Frames(0.1f);  // it is answered, and not yet delivered
  sdk().CheckPay(8, Hear("checked"), HearWhy("check failed"));
  Frames(0.05f);
  EXPECT_EQ(heard, "checked ");
}

TEST_F(Sdk, WhoHearsOfAPaymentMayPayAgainAtOnce) {
  TestPublisher::Join();
  Start();
  sdk().Pay(1, "", 0, [this] { Pay("second "); }, {}, {});
  Frames(1);
  EXPECT_EQ(heard, "second paid ");
}

TEST_F(Sdk, AnExchangeCodeTellsItsAward) {
  auto publisher = TestPublisher::Join();
  Start();
  auto redeem = [&](const char* code) {
    heard.clear();
    sdk().Excode(code, [this](const Json& award) { heard += award.dump(); }, HearWhy("failed"));
    Frames(1);
    return heard;
  };
  EXPECT_EQ(redeem("abc"), R"({"Coin":100})");
  EXPECT_EQ(redeem(""), R"({"Coin":100})");
  EXPECT_EQ(publisher->asked.back(), "ExCode typed");
  publisher->code = "{}";
  EXPECT_EQ(redeem("abc"), "null");
  publisher->code = "{\"award\"";
  EXPECT_EQ(redeem("abc"), "failed0The answer can't be read ");
  publisher->code = "";
  EXPECT_EQ(redeem("abc"), "failed0used up ");
}

TEST_F(Sdk, AnExitThatNobodyWaitsForQuits) {
  auto publisher = TestPublisher::Join();
  Start();
  sdk().Exit(Hear("leave"), Hear("stay"));
  Frames(1);
  EXPECT_EQ(heard, "leave ");
  publisher->exit = "cancel";
  sdk().Exit({}, Hear("stay"));
  Frames(1);
  EXPECT_EQ(heard, "leave stay ");
  EXPECT_FALSE(Application::quitting());
  publisher->exit = "confirm";
  sdk().Exit({}, {});
  Frames(1);
  EXPECT_TRUE(Application::quitting());
}

TEST_F(Sdk, FlagsAreTrueForTheirExactWord) {
  EXPECT_FALSE(SdkProxyController::IsIAP()) << "without a publisher";
  auto publisher =
      TestPublisher::Join({{"iap", "true"}, {"help", "True"}, {"demo", "true"}, {"demoAd", "y"}});
  EXPECT_TRUE(SdkProxyController::IsIAP()) << "the publisher has arrived since the last call";
  EXPECT_FALSE(SdkProxyController::IsHelp());
  EXPECT_FALSE(SdkProxyController::IsDemo());
  EXPECT_TRUE(SdkProxyController::IsDemoAd());
  EXPECT_FALSE(SdkProxyController::IsExcode());
  for (auto [channel, shown] : {std::pair{"oppo", true}, {"cy1", true}, {"", true}, {"cyGP", false}}) {
    publisher->channel = channel;
    EXPECT_EQ(SdkProxyController::IsInGameBannerAd(), shown) << channel;
  }
}

TEST_F(Sdk, PayPointsAreFoundByTheirCode) {
  PayPoint coins{.id = 3, .code = "pack1", .price = 650, .localizedPrice = 6.99f};
  TestPublisher::Join()->payPoints = {{.id = 1, .code = "other"}, coins};
  EXPECT_EQ(SdkProxyController::GetPayPoint("pack1").id, 3);
  EXPECT_EQ(SdkProxyController::GetPayPoint("Pack1").id, 0);
  EXPECT_EQ(SdkProxyController::GetPayPointById(3).price, 650);
  EXPECT_EQ(SdkProxyController::FormatPrice(3), "6元");
  EXPECT_EQ(SdkProxyController::GetPayPoint(3).dump(),
            R"({"id":3,"code":"pack1","name":"","price":650,"priceString":"6.99","localPriceString":"",)"
            R"("isoCurrencyCode":"","desc":"","localizedName":"","localizedDesc":""})");
}

TEST_F(Sdk, TheHostActivityIsCalledWhereThereIsOne) {
  SdkProxyController::OpenHelp();
  auto publisher = TestPublisher::Join();
  SdkProxyController::OpenHelp();
  SdkProxyController::CallAndroid("Missing");
  EXPECT_TRUE(Log::Has("there is no such method"));
  Start();
  Frames(0.2f);
  EXPECT_EQ(publisher->asked, (std::vector<std::string>{"OpenHelp", "Missing", "HideSplash"}));
}

TEST_F(Sdk, TheTimeInTheBackgroundIsKnown) {
  Start();
  Preferences::SetText("__last_time__", "nonsense");
  EXPECT_EQ(SdkProxyController::GetOfflineTimeSpan(), 0);
  clock.seconds = 1;
  World::TellPaused(true);
  EXPECT_EQ(Preferences::GetText("__last_time__"), "133485408010000000") << "1 January 2024, 0:00:01";
  clock.seconds += 60;
  EXPECT_EQ(SdkProxyController::GetOfflineTimeSpan(), 600'000'000);
}

TEST_F(Sdk, ThePublisherSaysWhenAdvertisementsStart) {
  ConfigBase config;
  EXPECT_EQ(config.adStartLevel(), 3);
  auto publisher = TestPublisher::Join({{"ad_start_level", "12"}});
  EXPECT_EQ(config.adStartLevel(), 12);
  publisher->appInfo["ad_start_level"] = "many";
  EXPECT_EQ(config.adStartLevel(), 3);
}

}  // namespace
