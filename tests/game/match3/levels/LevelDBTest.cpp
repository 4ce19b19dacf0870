#include "game/match3/levels/LevelDB.h"

#include <gtest/gtest.h>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace QvMatch3 {
namespace {

class Databases : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
  }
  void TearDown() override { Statics::Reset(); }

  static LevelDB* Add(const std::string& name, std::vector<std::optional<std::string>> levels) {
    LevelDB* added = Assets::Add(name, std::make_unique<LevelDB>());
    for (auto& level : levels) added->levels.emplace_back().name = level;
    return added;
  }
};

TEST_F(Databases, GiveTheFirstLevelOfAName) {
  LevelDB* levels = Add("QvMatch3.LevelDB", {"a", "b", {}, "b"});
  EXPECT_EQ(LevelDB::instance(), levels);
  EXPECT_EQ(levels->Get("b"), &levels->levels[1]);
  EXPECT_EQ(levels->Get({}), &levels->levels[2]);
  EXPECT_EQ(levels->Get("B"), nullptr);
  EXPECT_EQ(levels->currentLevelIndex(), 0);
  levels->currentLevelName = "b";
  EXPECT_EQ(levels->currentLevelIndex(), 1);
}

TEST_F(Databases, AnUnknownNameMeansTheDefaultOne) {
  LevelDB* levels = Add("QvMatch3.LevelDB", {});
  LevelDB* bonus = Add("Bonus", {});
  EXPECT_EQ(LevelDB::NamedInstance("Bonus"), bonus);
  EXPECT_EQ(LevelDB::NamedInstance("Nowhere"), levels);
}

// A new level is one more file. A file that can't be read is left out. It must not become a level without
// goals, which would be won at once.
TEST_F(Databases, HoldTheReadableLevelsOfTheirFolder) {
  Register<LevelDB>();
  Content::AddFile("assets/Bonus.json", R"({"type": "QvMatch3.LevelDB", "folder": "bonus"})");
  Content::AddFile("bonus/2-last.json", R"({"slots": ["*+ *+"]})");
  Content::AddFile("bonus/1-first.json", R"({"slots": ["*+"]})");
  Content::AddFile("bonus/1-damaged.json", R"({"slots": ["*+"])");
  Content::AddFile("bonus/1-itself.json", R"("1-itself")");
  Content::AddFile("bonus/more/3-other.json", R"({"slots": ["*+"]})");
  LevelDB* levels = LevelDB::NamedInstance("Bonus");
  ASSERT_TRUE(levels && levels->levels.size() == 2);
  EXPECT_EQ(levels->levels[0].name, "1-first");
  EXPECT_EQ(levels->levels[1].name, "2-last");
  EXPECT_TRUE(Log::Has("Bonus leaves out the damaged level 1-damaged"));
  EXPECT_TRUE(Log::Has("Bonus leaves out the damaged level 1-itself"));
}

}  // namespace
}  // namespace QvMatch3
