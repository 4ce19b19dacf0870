// The desktop's publisher in its real Java machine, with a real window. The test taps on what it shows.
#include <gtest/gtest.h>

#include <chrono>
#include <fstream>
#include <thread>

#include "engine/app/Application.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/store/Preferences.h"
#include "engine/ui/BackKey.h"
#include "game/sdk/AdsController.h"
#include "game/sdk/SdkProxyController.h"
#include "tests/game/sdk/desktop/PublisherProgram.h"
#include "tests/support/Person.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using namespace Orvane::Utils;

// Records the pauses that the publisher makes.
struct Bystander : Component {
  static inline std::string heard;

  void OnAppPaused(bool paused) override { heard += paused ? "pause " : "go on "; }
  void OnFrame() override {
    if (BackKey::WentDown()) heard += "back ";
  }
};

class DesktopPublisherTest : public testing::Test {
 protected:
  TemporaryFolder folder;
  std::unique_ptr<Person> person;
  std::string heard;

  void SetUp() override { Start(); }
  void TearDown() override { Stop(); }

  // Starts the program anew, with what the last run has left.
  void Start(const std::string& application = "iap = true") {
    Begin(application);
    ASSERT_TRUE(Await(Orvane::OrvaneClientFactory::IsThere));
    Bystander::heard.clear();
  }
  void Begin(const std::string& application) {
    Stop();
    Log::Keep();
    Register<Bystander>();
    PreparePublisherProgram(folder.path, application, R"({"name": "Bystander", "Bystander": {}},)");
    person = std::make_unique<Person>("Test", 540, 960);
  }
  void Stop() {
    person = nullptr;
    Statics::Reset();
  }

  // Runs frames until the condition holds. Java doesn't follow the test's clock, so this takes real time.
  template <class Condition>
  bool Await(Condition holds) {
    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
    while (!holds() && std::chrono::steady_clock::now() < end) {
      person->Frame();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return holds();
  }
  std::string AwaitAnswer() {
    Await([&] { return !heard.empty(); });
    person->Wait(0.3);
    return std::exchange(heard, "");
  }

  static Object* Panel(const std::string& name) {
    Object* panel = World::Find("Publisher/Window/" + name);
    return panel && panel->active() ? panel : nullptr;
  }
  void TapOn(const std::string& panel, const std::string& button) {
    ASSERT_TRUE(Await([&] { return Panel(panel); })) << panel;
    person->Wait(0.5);
    person->TakePicture("publisher-" + panel);
    Element* corner = Element::At({5, 5});
    EXPECT_TRUE(corner && corner->object().Path().starts_with("Publisher/")) << "it covers the screen";
    person->Tap(*Panel(panel)->Find(button));
  }

  auto Hear(const std::string& what) {
    return [=, this](auto&... why) {
      heard += what;
      if constexpr (sizeof...(why) > 0) heard += (": " + ... + ToString(why));
    };
  }
  static std::string ToString(const FailedEventArgs& args) { return args.Message; }
  static std::string ToString(const Json& json) { return json.dump(); }

  void Pay(const std::string& product = "coins1") {
    SdkProxyController::Instance()->Pay(SdkProxyController::GetPayPoint(product).id, "", 0, Hear("paid"),
                                        Hear("failed"), Hear("canceled"));
  }
};

// This test comes first, because a process that has started a Java machine keeps it.
class WithoutJava : public DesktopPublisherTest {
  void SetUp() override {}
};

TEST_F(WithoutJava, TheGameSaysWhyThereIsNoShop) {
  const std::string path = std::getenv("PATH"),
                    home = std::getenv("JAVA_HOME") ? std::getenv("JAVA_HOME") : "";
  setenv("PATH", "/nowhere", 1);
  setenv("JAVA_HOME", "/nowhere", 1);
  Begin("iap = true");
  EXPECT_TRUE(Await([] { return Orvane::OrvaneClientFactory::WhyMissing() != ""; }));
  EXPECT_FALSE(SdkProxyController::IsIAP());
  setenv("PATH", path.c_str(), 1);
  setenv("JAVA_HOME", home.c_str(), 1);
}

TEST_F(DesktopPublisherTest, SaysWhatATesterWroteDown) {
  EXPECT_TRUE(SdkProxyController::IsIAP());
  EXPECT_FALSE(SdkProxyController::IsHelp());
  EXPECT_EQ(SdkProxyController::GetAppInfo("ad_start_level", "3"), "3");
  EXPECT_EQ(SdkProxyController::GetConfig(), "{}");
  EXPECT_EQ(Orvane::OrvaneClientFactory::WhyMissing(), "");

  auto points = SdkProxyController::GetPayPoints();
  ASSERT_FALSE(points.empty());
  for (int id = 0; auto& point : points) {
    EXPECT_EQ(point.id, ++id);
    EXPECT_EQ(SdkProxyController::GetPayPointById(id).code, point.code);
    EXPECT_GT(point.price, 0);
  }
  EXPECT_EQ(SdkProxyController::GetPayPoint("coins1").localizedPriceString, "$1.99");
  EXPECT_EQ(SdkProxyController::GetPayPoint("nothing").id, 0);
}

TEST_F(DesktopPublisherTest, APaymentIsAnsweredOnceWhileTheGameStandsStill) {
  Pay();
  TapOn("Payment", "Look/Panel/Pay");
  EXPECT_EQ(AwaitAnswer(), "paid");
  EXPECT_EQ(Bystander::heard, "pause go on ");
  EXPECT_FALSE(Preferences::Has("payId"));

  Pay();
  TapOn("Payment", "Look/Panel/Cancel");
  EXPECT_EQ(AwaitAnswer(), "canceled");

  Pay();
  ASSERT_TRUE(Await([] { return Panel("Payment"); }));
  Bystander::heard.clear();
  person->Key(SDLK_ESCAPE);
  EXPECT_EQ(AwaitAnswer(), "canceled");
  EXPECT_EQ(Bystander::heard, "go on ") << "only the panel received the key";

  Pay("nothing");
  EXPECT_EQ(AwaitAnswer(), "failed: There is no such thing to buy");
}

// The game was killed before it received the answer, or before there was one.
TEST_F(DesktopPublisherTest, APaymentCanBeCheckedAfterAStart) {
  auto check = [&] {
    SdkProxyController::Instance()->CheckPay(Preferences::GetInt("payId"), Hear("paid"), Hear("failed"));
    Await([] { return !Preferences::Has("payId"); });
    person->Wait(0.3);
    return std::exchange(heard, "");
  };
  Pay();
  ASSERT_TRUE(Await([] { return Panel("Payment"); }));
  Start();
  EXPECT_TRUE(Preferences::Has("payId"));
  EXPECT_EQ(check(), "") << "not paid: the record is removed, and no callback is called";

  Pay();
  TapOn("Payment", "Look/Panel/Pay");
  std::string file = folder.path + "/publisher";
  ASSERT_TRUE(Await([&] {  // the publisher has the money, but its answer has not been read yet
    std::ifstream notes(file);
    return std::string(std::istreambuf_iterator(notes), {}).find("paid") != std::string::npos;
  }));
  Preferences::SetInt("payId", SdkProxyController::GetPayPoint("coins1").id);
  Preferences::Save();
  Start();
  EXPECT_EQ(check(), "paid");

  Pay();  // again, and killed before paying: the first payment's goods must not come for this one
  Start();
  EXPECT_EQ(check(), "");
}

TEST_F(DesktopPublisherTest, AWrongLineIsNamedAndAllElseIsSold) {
  Begin("iap = true");
  Content::AddFile("publisher/payPoints.txt",
                   "# id = code, price, name\n"
                   "1 = special1, 1.99, Special offer\n2 = special2, 499\n3\n4 = coins4, 1, \\uNO\n\n"
                   "5 = coins1, 199, A handful\n5 = coins2, 499, Twice\nsix = coins3, 499, Six\n");
  ASSERT_TRUE(Await(Orvane::OrvaneClientFactory::IsThere));
  ASSERT_EQ(SdkProxyController::GetPayPoints().size(), 1u);
  EXPECT_EQ(SdkProxyController::GetPayPoint("coins1").id, 5);
  for (int line : {2, 3, 4, 5, 8, 9}) EXPECT_TRUE(Log::Has(Concat("payPoints.txt, line ", line, " ")));
  EXPECT_EQ(Log::Count(Log::Level::Error), 6);
}

TEST_F(DesktopPublisherTest, JavaIsNotBlamedForWhatItCanNotRead) {
  Begin("iap = \\uNO");
  EXPECT_TRUE(Await([] { return Orvane::OrvaneClientFactory::WhyMissing() != ""; }));
  EXPECT_EQ(Orvane::OrvaneClientFactory::WhyMissing(), "There is no shop: its files can't be read.");
}

// The game itself makes sure that each code pays only once on a device.
TEST_F(DesktopPublisherTest, ACodeIsWorthWhatATesterWroteDown) {
  auto ask = [&](const std::string& code) {
    SdkProxyController::Instance()->Excode(code, Hear("got"), Hear("refused"), Hear("canceled"));
  };
  auto says = [](const std::string& text) {
    return Panel("Code") && Panel("Code")->Find("Look/Panel/Text")->Get<Label>()->text == text;
  };
  auto enter = [&](const std::string& code) {
    ASSERT_TRUE(Await([] { return Panel("Code"); }));
    Panel("Code")->Find("Look/Panel/Field")->Get<TextField>()->SetText("");
    person->Type(code);
    TapOn("Code", "Look/Panel/Use");
  };
  const std::string words = "Type your code here.\nIt works once on each device.";
  ask("");
  EXPECT_TRUE(Await([&] { return says(words); }));
  enter("yesterday");
  EXPECT_TRUE(Await([&] { return says("This code has expired."); }));
  enter("nonsense");
  EXPECT_TRUE(Await([&] { return says("There is no such code."); }));
  EXPECT_EQ(heard, "") << "the player can try another one";
  enter("home ");
  EXPECT_EQ(AwaitAnswer(), R"(got: {"code":"HOME","Coin":100,"Goods1":1,"Goods6":90})");
  EXPECT_FALSE(Panel("Code"));

  ask("");
  EXPECT_TRUE(Await([&] { return says(words); }));
  TapOn("Code", "Look/Panel/Cancel");
  EXPECT_EQ(AwaitAnswer(), "canceled");
  ask("yesterday");
  EXPECT_EQ(AwaitAnswer(), "refused: This code has run out") << "the player wasn't asked";
}

TEST_F(DesktopPublisherTest, WhoWantsToLeaveIsAsked) {
  auto exit = [&] { SdkProxyController::Instance()->Exit(Hear("leave"), Hear("stay")); };
  exit();
  TapOn("Exit", "Look/Panel/Leave");
  EXPECT_EQ(AwaitAnswer(), "leave");
  exit();
  exit();
  TapOn("Exit", "Look/Panel/Stay");
  EXPECT_EQ(AwaitAnswer(), "stay");
  EXPECT_FALSE(Panel("Exit")) << "two requests open the panel only once";
  EXPECT_EQ(Bystander::heard, "");

  SdkProxyController::Instance()->Exit({}, {});
  TapOn("Exit", "Look/Panel/Leave");
  EXPECT_TRUE(Await([] { return Application::quitting(); }));
}

TEST_F(DesktopPublisherTest, AVideoPaysWhoSeesItsEnd) {
  auto watch = [&] {
    EXPECT_TRUE(Await([] { return AdsController::IsRewardVideoLoaded(); }))
        << "the next one is loaded by itself";
    AdsController::ShowRewardVideo([this](int) { heard += "reward "; }, Hear("nothing"));
    EXPECT_FALSE(AdsController::IsRewardVideoLoaded());
  };
  watch();
  TapOn("Video", "Close");
  EXPECT_EQ(AwaitAnswer(), "nothing: ");

  Clock::SetTimeScale(0);
  watch();
  ASSERT_TRUE(Await([] { return Panel("Video") && Panel("Video")->Find("Ended")->active(); }));
  EXPECT_EQ(AwaitAnswer(), "reward ");
  TapOn("Video", "Ended/Get");
  EXPECT_EQ(Bystander::heard, "pause go on pause go on ");
  watch();
}

TEST_F(DesktopPublisherTest, OtherAdvertisementsAreOnlyForTesters) {
  person->Wait(1);
  std::this_thread::sleep_for(std::chrono::milliseconds(400));
  EXPECT_FALSE(AdsController::Instance()->IsInterstitialLoaded());
  Start("interstitial = true");
  ASSERT_TRUE(Await([] { return AdsController::Instance()->IsInterstitialLoaded(); }));
  EXPECT_FALSE(AdsController::Instance()->IsBannerLoaded() ||
               AdsController::Instance()->IsFullScreenLoaded());
  AdsController::ShowInterstitial(Hear("closed"), Hear("clicked"));
  TapOn("Interstitial", "Look/Panel/Close/Label");
  EXPECT_EQ(AwaitAnswer(), "closed");
}

}  // namespace
