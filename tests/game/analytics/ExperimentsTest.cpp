#include <gtest/gtest.h>

#include "engine/base/Content.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "game/analytics/ExperimentDefinitionAssetStore.h"
#include "game/analytics/QvAB.h"
#include "game/analytics/QvTest.h"
#include "game/core/ConfigBase.h"
#include "game/profile/QvPlayerSettings.h"

namespace {

class Experiments : public testing::Test {
 protected:
  void SetUp() override { StartAgain("[]"); }
  void TearDown() override { Statics::Reset(); }

  void StartAgain(const std::string& experiments, std::string player = "") {
    std::string stored = player;
    Statics::Reset();
    Log::Keep();
    Files::KeepInMemory();
    if (!stored.empty()) Files::Write("player.bytes", stored);
    Register<ConfigBase>();
    Register<AudioMixer>();
    Register<ExperimentDefinitionAssetStore>();
    Content::AddFile("assets/ExperimentDefinitionAssetStore.json",
                     Concat(R"({"type": "ExperimentDefinitionAssetStore", "experimentsDefinition": {
                       "defaultProperties": {"properties": [{"name": "speed", "intVal": 1}]}, "experiments": )",
                            experiments, "}}"));
  }

  static std::string Player() { return Files::Read("player.bytes").value_or(""); }
};

// Three variations that set "speed", for a range of buckets.
std::string Speeds(int min, int max, const std::string& more = "") {
  std::string variations;
  for (int i = 0; i < 3; ++i) {
    variations += Concat(i ? "," : "", R"({"properties": [{"name": "speed", "intVal": )", 10 + i, "}]}");
  }
  return Concat(R"({"guid": "g", "bucketRange": {"min": )", min, R"(, "max": )", max, R"(}, "variations": [)",
                variations, "]", more, "}");
}

TEST_F(Experiments, DivideTheBucketsAmongTheirVariations) {
  struct {
    int min, max, bucket, variation;
  } cases[] = {{0, 100, 32, 0}, {0, 100, 33, 1}, {0, 100, 99, 2},  {10, 20, 12, 0}, {10, 20, 13, 1},
               {10, 20, 19, 2}, {0, 2, 1, 0},    {10, 20, 20, -1}, {10, 20, 9, -1}};
  for (auto& c : cases) {
    QvOptimize::Experiment experiment;
    experiment.bucketRange = {c.min, c.max};
    experiment.variations.resize(3);
    auto* found = experiment.GetActiveVariation(c.bucket);
    EXPECT_EQ(found ? found - experiment.variations.data() : -1, c.variation)
        << c.min << " " << c.max << " " << c.bucket;
  }
}

TEST_F(Experiments, TheLastActiveOneThatSetsAPropertyHolds) {
  EXPECT_EQ(QvAB::GetInt("speed", 7), 1);
  EXPECT_EQ(QvAB::GetInt("height", 7), 7);
  EXPECT_EQ(QvTest::stagesDBName(), std::nullopt);
  StartAgain(
      Concat("[", Speeds(0, 100), R"(, {"variations": [{"properties": [{"name": "speed", "intVal": 50}]}]},)",
             R"({"isArchived": true, "variations": [{"properties": [{"name": "speed", "intVal": 60}]}]}])"));
  EXPECT_EQ(QvAB::GetInt("speed", 7), 50);
  EXPECT_EQ(QvAB::GetActiveExperiments().size(), 2u);
}

TEST_F(Experiments, BucketsAreDrawnOnceAndStayWithThePlayer) {
  std::string own = Concat("[", Speeds(0, 100, R"(, "useLocalBucket": true)"), "]");
  StartAgain(own);
  int speed = QvAB::GetInt("speed", 0);
  auto& record = *QvPlayerSettings::instance()->Model()->experiments;
  EXPECT_TRUE(record.isUserBucketSet);
  ASSERT_EQ(record.experiments.size(), 1u);
  EXPECT_TRUE(record.experiments[0]->isNewUserOnExperiment);
  for (int i = 0; i < 20; ++i) {
    StartAgain(own, Player());
    EXPECT_EQ(QvAB::GetInt("speed", 0), speed);
  }
}

TEST_F(Experiments, APlayerWhoStartsOverDoesNotGetTheOldRecordBack) {
  StartAgain(Concat("[", Speeds(0, 100), "]"));
  QvAB::GetInt("speed", 0);
  int changes = *QvOptimize::Optimize::changes;
  QvPlayerSettings::instance()->ResetEverything();
  EXPECT_GT(*QvOptimize::Optimize::changes, changes) << "cached results must be read again";
  QvOptimize::Experiment late;
  late.guid = "late";
  late.useLocalBucket = true;
  QvOptimize::Optimize optimize;
  optimize.GetUserBucket(late);
  EXPECT_FALSE(QvPlayerSettings::instance()->Model()->experiments);
}

}  // namespace
