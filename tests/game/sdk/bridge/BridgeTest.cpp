// What passes between the game and the publisher's Java: each call with its arguments, each answer.
#include <gtest/gtest.h>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "game/sdk/api/Ads.h"
#include "game/sdk/api/SdkProxy.h"
#include "game/sdk/bridge/JavaClientFactory.h"
#include "game/sdk/bridge/SdkProxyClient.h"
#include "tests/game/sdk/bridge/RecordingJava.h"

namespace {

using namespace Orvane::Api;
using Orvane::Android::SdkProxyClient;

class Bridge : public testing::Test {
 protected:
  RecordingJava java;
  std::string heard;

  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    Files::KeepInMemory();
    Orvane::OrvaneClientFactory::Use(std::make_shared<Orvane::Android::JavaClientFactory>(java));
  }
  void TearDown() override { Statics::Reset(); }

  static SdkProxy& sdk() { return SdkProxy::Instance(); }

  auto Hear(const std::string& what) {
    return [=, this](auto&, auto&... args) {
      heard += what;
      (Add(args), ...);
      heard += " ";
    };
  }
  void Add(int payId) { heard += Concat(" ", payId); }
  void Add(const FailedEventArgs& args) { heard += Concat(" ", args.Code, " ", args.Message); }
  void Add(const Reward& reward) { heard += Concat(" ", reward.Type, " ", reward.Amount); }

  std::string Heard() { return std::exchange(heard, ""); }

  // The three values of a pending payment in the preferences.
  static std::string PendingPayment() {
    if (!Preferences::Has("payId"))
      return Preferences::Has("payCode") || Preferences::Has("payName") ? "rest" : "";
    return Concat(Preferences::GetInt("payId"), "|", Preferences::GetText("payCode"), "|",
                  Preferences::GetText("payName"));
  }
};

TEST_F(Bridge, EachCallHasItsNameAndItsArguments) {
  const std::pair<std::function<void()>, const char*> cases[] = {
      {[] { sdk().Init(); }, "SdkProxy.init(activity)"},
      {[] { sdk().ShowToast("Hello", 1); }, R"(SdkProxy.showToast(activity, "Hello", 1))"},
      {[] { sdk().GetConfig(); }, "SdkProxy.getConfig()"},
      {[] { sdk().GetAppInfo("iap", ""); }, R"(SdkProxy.getAppInfo(".", "iap"))"},
      {[] { sdk().OnMoreGames(); }, "SdkProxy.onMoreGame(activity)"},
      {[] { sdk().GetChannel(); }, "SdkProxy.getChannel()"},
      {[] { sdk().GetAppName(); }, "SdkProxy.getAppName()"},
      {[] { sdk().GetPackageName(); }, "SdkProxy.getPackageName()"},
      {[] { sdk().GetVersionName(); }, "SdkProxy.getAppVersionName()"},
      {[] { sdk().LogEvent("won", "{}"); }, R"(SdkProxy.logEvent("won", "{}"))"},
      {[] { sdk().Pay(12, "coins1", "Coins", 600); },
       R"(SdkProxy.pay(activity, "12", "coins1", "Coins", 600, OnPayListener))"},
      {[] { sdk().CheckPay(12); }, R"(SdkProxy.check_pay(activity, "12", "", OnPayListener))"},
      {[] { sdk().Exit(); }, "SdkProxy.onExit(activity, OnExitListener)"},
      {[] { sdk().ExCode(); }, "SdkProxy.excode(activity, OnExcodeListener)"},
      {[] { sdk().ExCode("ABC"); }, R"(SdkProxy.excode(activity, "ABC", OnExcodeListener))"},
      {[] { sdk().GetPayPoint(3); }, R"(SdkProxy.getPayPoint("3"))"},
      {[] { sdk().GetPayPoints(); }, "SdkProxy.getPayPoints()"},
      {[] { sdk().OpenTerms(); }, "SdkProxy.openTerms(activity)"},
      {[] { sdk().OpenPrivacy(); }, "SdkProxy.openPrivacy(activity)"},
      {[] { sdk().SetFloatAdPosition(AdPosition::Center); }, "SdkProxy.showFloatAd(activity, 6)"},
      {[] { sdk().ShowFloatAd(AdPosition::NONE); }, "SdkProxy.showFloatAd(activity, -1)"},
      {[] { sdk().HideFloatAd(); }, "SdkProxy.hideFloatAd(activity)"},
      {[] { sdk().StartFromGameCenter(); }, "SdkProxy.startFromGameCenter(activity)"},
      {[] { Orvane::OrvaneClientFactory::Instance().CallActivity("OpenHelp", {}); }, "activity.OpenHelp()"},
      {[] {
         Orvane::OrvaneClientFactory::Instance().CallActivity("Try", {1, 0.5, "two", true, nullptr});
       },
       R"(activity.Try(1, 0.5f, "two", true, null))"},
  };
  EXPECT_EQ((sdk(), java.Last()), "new SdkProxy()");
  for (auto& [call, asked] : cases) {
    java.asked.clear();
    call();
    EXPECT_EQ(java.asked, std::vector<std::string>{asked});
  }
}

TEST_F(Bridge, AnswersComeAsTheGameWantsThem) {
  java.answers = {
      {"getAppVersionCode", "17"}, {"isStartFromGameCenter", true}, {"getConfig", "{\"pack\":1}"}};
  EXPECT_EQ(sdk().GetVersionCode(), 17);
  EXPECT_TRUE(sdk().IsStartFromGameCenter());
  EXPECT_EQ(sdk().GetConfig(), "{\"pack\":1}");

  for (RecordingJava::Value answer : {RecordingJava::Value(), RecordingJava::Value("")}) {
    java.answers["getAppInfo"] = answer;
    EXPECT_EQ(sdk().GetAppInfo("iap", "false"), "false");
  }
  java.answers["getAppInfo"] = "true";
  EXPECT_EQ(sdk().GetAppInfo("iap", "false"), "true");

  java.missing = "getAppInfo";
  for (int frame = 0; frame < 3; ++frame) EXPECT_EQ(sdk().GetAppInfo("iap", "false"), "false");
  EXPECT_EQ(Log::Count(Log::Level::Error), 1) << "reported once, although screens ask in every frame";
  java.missing = "getConfig";
  EXPECT_EQ(sdk().GetConfig(), "{}");
  java.missing = "getChannel";
  EXPECT_ANY_THROW(sdk().GetChannel());
}

TEST_F(Bridge, PayPointsAreReadThroughTheirGetters) {
  EXPECT_TRUE(sdk().GetPayPoints().empty());
  EXPECT_EQ(sdk().GetPayPoint(3).price, 0);

  java.answers = {{"getPayPoints", RecordingJava::Values{RecordingJava::Thing("coins"), {}}},
                  {"getId", 3},
                  {"getCode", "coins1"},
                  {"getName", "Coins"},
                  {"getPrice", 199},
                  {"getLocalizedPrice", 1.99f},
                  {"getLocalizedPriceString", "$1.99"},
                  {"getIsoCurrencyCode", "USD"},
                  {"getDesc", "some"},
                  {"getLocalizedName", "Münzen"}};
  auto points = sdk().GetPayPoints();
  ASSERT_EQ(points.size(), 2u);
  EXPECT_EQ(
      points[0].ToJsonString(),
      R"({"id":3,"code":"coins1","name":"Coins","price":199,"priceString":"1.99","localPriceString":"$1.99",)"
      R"("isoCurrencyCode":"USD","desc":"some","localizedName":"Münzen","localizedDesc":""})");
  EXPECT_EQ(points[1].id, 0);
}

TEST_F(Bridge, APaymentIsOnRecordUntilItIsAnswered) {
  sdk().OnPaySuccess.Add(Hear("paid"));
  sdk().OnPayFailure.Add(Hear("failed"));
  sdk().OnPayCanceled.Add(Hear("canceled"));
  struct Case {
    std::function<void()> ask;
    const char* answer;
    RecordingJava::Values told;
    const char *heard, *left;
  };
  auto pay = [] { sdk().Pay(12, "", "Coins", 600); };
  auto check = [] { sdk().CheckPay(12); };
  const Case cases[] = {
      {pay, "onPaySuccess", {}, "paid ", ""},
      {pay, "onPayFailure", {3, "no money"}, "failed 3 no money ", ""},
      {pay, "onPayCanceled", {}, "canceled ", ""},
      {check, "onPaySuccess", {}, "paid ", ""},
      {check, "onPayCanceled", {}, "canceled ", ""},
      {check, "onPayFailure", {1, {}}, "failed 1  ", "12||Coins"},  // the result is not known yet
  };
  for (auto& [ask, answer, told, expected, left] : cases) {
    sdk().Pay(12, "", "Coins", 600);
    EXPECT_EQ(PendingPayment(), "12||Coins");
    ask();
    java.Tell(answer, told);
    EXPECT_EQ(Heard(), expected);
    EXPECT_EQ(PendingPayment(), left);
  }
}

// A store may answer late or twice, or change its answer.
TEST_F(Bridge, AnAnswerBelongsToItsPayment) {
  sdk().OnPaid.Add(Hear("credit"));
  sdk().OnPaySuccess.Add(Hear("paid"));
  sdk().OnPayFailure.Add(Hear("failed"));
  sdk().OnPayCanceled.Add(Hear("canceled"));
  struct {
    const char *answers, *heard, *left;  // 1 and 2 are payments, 3 is a check of the second
  } cases[] = {
      {"1 onPaySuccess 1 onPaySuccess", "credit 12 ", "13||B"},
      {"1 onPayCanceled 1 onPayFailure 2 onPaySuccess", "credit 13 paid ", ""},
      {"2 onPaySuccess 2 onPaySuccess 1 onPaySuccess", "credit 13 paid credit 12 ", ""},
      {"2 onPayCanceled 2 onPaySuccess 2 onPayCanceled", "canceled credit 13 paid ", ""},
      {"3 onPaySuccess 2 onPaySuccess", "credit 13 paid ", ""},
      {"3 onPayFailure 2 onPaySuccess", "failed 0  credit 13 paid ", ""},
  };
  for (auto& c : cases) {
    std::map<int, RecordingJava::Listener> listeners;
    sdk().Pay(12, "A", 600);
    listeners[1] = java.Newest();
    sdk().Pay(13, "B", 600);
    listeners[2] = java.Newest();
    sdk().CheckPay(13);
    listeners[3] = java.Newest();
    std::istringstream answers(c.answers);
    int whose = 0;
    for (std::string answer; answers >> whose >> answer;) listeners[whose](answer, {0, {}});
    EXPECT_EQ(Heard(), c.heard) << c.answers;
    EXPECT_EQ(PendingPayment(), c.left) << c.answers;
  }

  sdk().Pay(12, "A", 600);
  const RecordingJava::Listener first = java.Newest();
  sdk().Pay(13, "B", 600);
  sdk().CheckPay(12);
  java.Tell("onPaySuccess");
  first("onPaySuccess", {});
  EXPECT_EQ(Heard(), "credit 12 paid ") << "a payment is credited once, whichever listener is told";
}

// If the game is killed in between, the payment is either still open or already credited.
TEST_F(Bridge, WhatAListenerSavesGoesOutWithTheEndOfTheRecord) {
  std::string meanwhile, name = "preferences";
  sdk().OnPaySuccess.Add([&](auto&) {
    Preferences::SetText("owed", "coins1");
    EXPECT_TRUE(Preferences::Save());
    meanwhile = *Files::Read(name);
  });
  sdk().Pay(12, "", "Coins", 600);
  ASSERT_TRUE(Files::Exists(name)) << "the record is written before the publisher hears of it";
  const std::string before = *Files::Read(name);
  EXPECT_NE(before.find("payId"), std::string::npos);
  java.Tell("onPaySuccess");
  EXPECT_EQ(meanwhile, before);
  EXPECT_NE(*Files::Read(name), before);
}

TEST_F(Bridge, CodesAndTheQuestionToLeaveAreAnswered) {
  sdk().OnExcodeSuccess.Add(Hear("code"));
  sdk().OnExcodeFailure.Add(Hear("refused"));
  sdk().OnExcodeCanceled.Add(Hear("no code"));
  sdk().OnExitConfirm.Add(Hear("leave"));
  sdk().OnExitCancel.Add(Hear("stay"));
  sdk().OnInitSuccess.Add(Hear("ready"));
  java.answers["toString"] = R"({"award":{"Coin":100}})";
  const std::tuple<const char*, const char*, RecordingJava::Values, const char*> cases[] = {
      {"OnExcodeListener", "onSuccess", {RecordingJava::Thing("json")}, R"(code {"award":{"Coin":100}} 0 )"},
      {"OnExcodeListener", "onSuccess", {"{}"}, "code {} 0 "},
      {"OnExcodeListener", "onFailure", {"used up"}, "refused 0 used up "},
      {"OnExcodeListener", "onCanceled", {}, "no code "},
      {"OnExitListener", "onExitConfirm", {}, "leave "},
      {"OnExitListener", "onExitCancel", {}, "stay "},
      {"OnInitListener", "onInitSuccess", {}, "ready "},
      {"OnInitListener", "onInitFailure", {1, "no network"}, ""},
  };
  for (auto& [listener, what, told, expected] : cases) {
    SdkProxyClient::NewListener(java, listener);
    java.Tell(what, told);
    EXPECT_EQ(Heard(), expected);
  }
}

TEST_F(Bridge, WithoutAClientOnlyLeavingCounts) {
  SdkProxyClient::NewListener(java, "OnExitListener");
  for (const char* what : {"onExitCancel", "onPaySuccess"}) java.Tell(what);
  EXPECT_FALSE(Application::quitting());
  java.Tell("onExitConfirm");
  EXPECT_TRUE(Application::quitting());
}

TEST_F(Bridge, EachKindOfAdvertisementHasItsOwnMethods) {
  auto asks = [&](auto&& ad, const std::string& kind) {
    auto expect = [&](const std::string& asked) { EXPECT_EQ(java.Last(), "SdkProxy." + asked); };
    ad.LoadAd();
    expect(Concat("load", kind, "(activity, OnAdListener)"));
    java.answers[Concat("is", kind, "Loaded")] = true;
    EXPECT_TRUE(ad.IsLoaded());
    expect(Concat("is", kind, "Loaded(activity)"));
    ad.ShowAd();
    expect(Concat("show", kind, "(activity)"));
    if constexpr (requires { ad.Destroy(); }) {
      ad.Destroy();
      expect(Concat("destroy", kind, "(activity)"));
    }
  };
  asks(InterstitialAd(), "InterstitialAd");
  asks(FullScreenAd(), "FullScreenAd");
  asks(RewardVideoAd(), "RewardVideoAd");
}

TEST_F(Bridge, ABannerKnowsItsPlace) {
  BannerAd banner(AdPosition::Bottom);
  const std::pair<std::function<void()>, const char*> cases[] = {
      {[&] { banner.LoadAd(); }, "SdkProxy.loadBannerAd(activity, AdPosition.BOTTOM, OnAdListener)"},
      {[&] { banner.ShowAd(AdPosition::TopLeft); }, "SdkProxy.showBannerAd(activity, AdPosition.TOPLEFT)"},
      {[&] { banner.LoadAd(); }, "SdkProxy.loadBannerAd(activity, AdPosition.BOTTOM, OnAdListener)"},
      {[&] { banner.ShowAd(); }, "SdkProxy.showBannerAd(activity)"},
      {[&] { banner.HideAd(); }, "SdkProxy.hideBannerAd(activity)"},
      {[&] { banner.Destroy(); }, "SdkProxy.destroyBannerAd(activity)"},
      {[&] { banner.ShowAd(AdPosition::NONE); }, "SdkProxy.showBannerAd(activity, AdPosition.NONE)"},
  };
  for (auto& [call, asked] : cases) {
    call();
    EXPECT_EQ(java.Last(), asked);
  }
}

TEST_F(Bridge, AnAdvertisementTellsWhatBecomesOfIt) {
  auto tells = [&](auto ad, const std::string& expected) {
    ad->OnAdLoaded.Add(Hear("loaded"));
    ad->OnAdFailed.Add(Hear("failed"));
    ad->OnAdOpened.Add(Hear("opened"));
    ad->OnAdClosed.Add(Hear("closed"));
    ad->OnAdLeavingApplication.Add(Hear("left"));
    if constexpr (requires { ad->OnAdClicked; }) ad->OnAdClicked.Add(Hear("clicked"));
    if constexpr (requires { ad->OnAdRewarded; }) {
      ad->OnAdStarted.Add(Hear("started"));
      ad->OnAdRewarded.Add(Hear("rewarded"));
      ad->OnAdCompleted.Add(Hear("completed"));
    }
    java.Tell("onAdLoaded");
    java.Tell("onAdFailed", {{}});
    for (const char* what : {"onAdOpened", "onAdStarted", "onAdOpening", "onAdLeftApplication"})
      java.Tell(what);
    java.Tell("onAdRewarded", {"coins", 20.0f});
    java.Tell("onAdRewarded", {"coins", 50.0f});
    for (const char* what : {"onAdCompleted", "onAdClosed"}) java.Tell(what);
    EXPECT_EQ(Heard(), expected);
    ad = nullptr;
    java.Tell("onAdLoaded");  // Java still has the listener
  };
  tells(std::make_unique<BannerAd>(AdPosition::Top), "loaded failed 0  opened left closed ");
  tells(std::make_unique<FullScreenAd>(), "loaded failed 0  opened left closed ");
  tells(std::make_unique<InterstitialAd>(), "loaded failed 0  opened clicked left closed ");
  // The first amount that was ever reported counts for every reward.
  tells(std::make_unique<RewardVideoAd>(),
        "loaded failed 0  opened started left rewarded coins 20 rewarded coins 20 completed closed ");
}

}  // namespace
