// What analytics records about players, their sessions and their purchases, and how the records are written.
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Content.h"
#include "engine/store/Files.h"
#include "game/analytics/Analytics.h"
#include "game/core/ConfigBase.h"
#include "game/economy/EconomyEvents.h"
#include "game/match3/stages/Stages.h"
#include "game/persistence/QvUID.h"
#include "game/profile/QvPlayerSettings.h"
#include "tests/game/analytics/HeardRecords.h"

namespace {

class Collector : public testing::Test {
 protected:
  SteppedClock clock;
  std::vector<Json> heard;
  AWSFirehoseAnalytics* collector = nullptr;

  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    Files::KeepInMemory();
    Clock::Use(&clock);
    Register<ConfigBase>();
    Register<AudioMixer>();
    QvMatch3::RegisterStages();
    RegisterAnalytics();
    collector = World::Create("Analytics")->Add<AWSFirehoseAnalytics>();
    HearRecords(heard);
  }
  void TearDown() override { Statics::Reset(); }

  // The kinds of all records since the last call: "session_start application_pause_true".
  std::string Heard() {
    std::string kinds;
    for (const Json& record : std::exchange(heard, {}))
      kinds += Concat(kinds.empty() ? "" : " ", KindOf(record));
    return kinds;
  }

  // Reports the events of a window that is minimised and restored.
  void BeAway(double seconds) {
    World::TellFocused(false);
    World::TellPaused(true);
    clock.seconds += seconds;
    World::TellPaused(false);
    World::TellFocused(true);
  }
};

TEST_F(Collector, WhoIsAwayForLongComesBackInOneNewSession) {
  BeAway(1000);
  EXPECT_EQ(Heard(), "application_pause_true") << "there is no session yet";

  collector->SetSessionID("first");
  EXPECT_EQ(heard[0]["attributes"]["session_id"], "first");
  clock.seconds += 1000;
  BeAway(30);
  EXPECT_EQ(Heard(), "session_start application_pause_true application_pause_false");
  EXPECT_EQ(collector->sessionID(), "first");

  BeAway(30.1);
  EXPECT_EQ(Heard(), "application_pause_true session_start");
  EXPECT_NE(collector->sessionID(), "first");
}

TEST_F(Collector, TellsWhoItWasAndInWhichExperiments) {
  Content::AddFile("assets/ExperimentDefinitionAssetStore.json",
                   R"({"type": "ExperimentDefinitionAssetStore", "experimentsDefinition": {"experiments": [
                     {"name": "Hints", "guid": "a", "customDimensionToMark": "hints",
                      "variations": [{"name": "late"}]},
                     {"name": "Nobody is told", "guid": "b", "variations": [{"name": "x"}]},
                     {"name": "Empty", "guid": "c", "customDimensionToMark": "empty"}]}})");
  auto told = [&] { return Json::parse(collector->CreateEvent("test").SerializeToJSON())["attributes"]; };
  EXPECT_EQ(told()["client_type"], "User");
  EXPECT_EQ(told()["client_id"], QvUIDPrivate::InstallId());
  EXPECT_EQ(told()["application_version_code"], "1.0") << "there is no publisher to ask";
  EXPECT_EQ(told()["event_timestamp"], "2024-01-01 00:00:00");
  EXPECT_EQ(told()["hints"], "Hints-late");
  EXPECT_FALSE(told().contains("") || told().contains("empty"));

  QvPlayerSettings::instance()->Model()->isTestUser = true;
  EXPECT_EQ(told()["client_type"], "Tester.You");
  QvPlayerSettings::instance()->SetName("Ann \"<O'Neill>\"\n");
  EXPECT_EQ(told()["client_type"], "Tester.Ann \"<O'Neill>\"\n");
}

TEST_F(Collector, ReadsPricesInMillionths) {
  struct Store : QvInAppPurchase {
    std::string micros;

    std::string GetPriceAmountMicros(const std::string&) override { return micros; }
  };
  Store& store = *World::Create("QvInAppPurchase")->Add<Store>();
  const OffersDB::ProductDefinition coins{.productID = "coins1"};
  Analytics::IAPEvent purchase;
  purchase.Send();
  EXPECT_EQ(Heard(), "") << "the event names no product";

  purchase.inAppObject = &coins;
  for (auto [micros, price] : {std::pair{"990000", double{0.99f}},
                               {"2148000000", 2148.0},  // of a currency with small units
                               {"", 0.0},
                               {"1.5", 0.0},
                               {"99999999999999999999", 0.0}}) {
    store.micros = micros;
    purchase.Send();
    EXPECT_EQ(heard.back()["metrics"]["ItemPrice"], price) << micros;
    EXPECT_EQ(heard.back()["attributes"]["Currency"], "XXX");
  }
}

TEST_F(Collector, WritesWhatThereIs) {
  AWSFirehoseAnalytics::MonetizationEvent record;
  EXPECT_EQ(record.SerializeToJSON(), "{}");
  record.SetItemPrice(1e21);
  EXPECT_EQ(record.SerializeToJSON(), R"({"metrics":{"ItemPrice":1000000000000000000000}})");
  record.SetProductId("a");
  record.SetItemPriceFormatted({});
  record.AddAttribute("none", "");
  record.AddAttribute("b", "c");
  record.AddAttribute("ProductId", "it's");
  record.AddMetric("half", 0.5);
  EXPECT_EQ(record.SerializeToJSON(), R"({"attributes":{"ProductId":"it\u0027s","b":"c"},)"
                                      R"("metrics":{"ItemPrice":1000000000000000000000,"half":0.5}})");
  EXPECT_TRUE(Log::Has("attribute key is null ItemPriceFormatted"));
}

TEST_F(Collector, WithoutAManagerNothingIsHeard) {
  collector->analyticsManager = nullptr;
  collector->SetSessionID("first");
  BeAway(100);
  EXPECT_NE(collector->sessionID(), "first") << "sessions go on";
  EXPECT_EQ(Heard(), "");
}

}  // namespace
