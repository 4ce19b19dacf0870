#include "game/match3/levels/LevelDB.h"

#include <gtest/gtest.h>

#include "engine/base/Static.h"

namespace QvMatch3 {
namespace {

class Databases : public testing::Test {
 protected:
  void SetUp() override { Statics::Reset(); }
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

}  // namespace
}  // namespace QvMatch3
