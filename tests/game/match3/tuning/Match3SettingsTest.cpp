#include "game/match3/tuning/Match3Settings.h"

#include <gtest/gtest.h>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace QvMatch3 {
namespace {

int changes;
std::string wanted;

class Tuning : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    Register<Match3Settings>();
  }
  void TearDown() override { Statics::Reset(); }
};

TEST_F(Tuning, EveryAuthoredAssetRunsABoard) {
  int count = 0;
  for (auto& file : Content::List("assets", ".json")) {
    if (!file.starts_with("assets/QvMatch3.Match3Settings")) continue;
    std::string name = file.substr(7, file.size() - 12);
    auto* settings = Assets::Load<Match3Settings>(name);
    ASSERT_TRUE(settings) << file;
    EXPECT_EQ(settings->MissingValues(), std::vector<std::string>{}) << file;
    ++count;
  }
  EXPECT_GE(count, 1);
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
  EXPECT_FALSE(Match3Settings().MissingValues().empty());
}

TEST_F(Tuning, AnExperimentChoosesTheAssetWhileTheGameRuns) {
  auto* usual = Assets::Add("QvMatch3.Match3Settings", std::make_unique<Match3Settings>());
  auto* slow = Assets::Add("Slow", std::make_unique<Match3Settings>());
  Match3Settings::LetChoose({&changes, [] { return wanted; }});
  auto want = [](std::string name) {
    ++changes;
    wanted = std::move(name);
    return Match3Settings::instance();
  };
  EXPECT_EQ(want("   "), usual);
  EXPECT_EQ(want(""), usual);
  EXPECT_EQ(want("Slow"), slow);
  EXPECT_EQ(Match3Settings::instance(), slow);
  EXPECT_EQ(want("Nowhere"), usual);
  EXPECT_EQ(want("Slow"), slow);

  using Level = Log::Level;
  EXPECT_EQ(
      Log::Lines(),
      (std::vector<Log::Line>{
          {Level::Info, "Loading singleton from QvMatch3.Match3Settings"},
          {Level::Info, "Loading singleton from Slow"},
          {Level::Info, "Loading singleton from Nowhere"},
          {Level::Warning, "There is no QvMatch3.Match3Settings \"Nowhere\", so the usual one is taken"},
          {Level::Info, "Loading singleton from Slow"},
      }));
}

TEST_F(Tuning, IsGoneOnceItWasUnloaded) {
  Assets::Destroy(Match3Settings::instance());
  EXPECT_EQ(Match3Settings::instance(), nullptr);
}

TEST_F(Tuning, LooksAreFoundByKindAndColour) {
  Match3Settings settings;
  settings.chipDisplays = {{ChipType::CookiePickup, ItemColor::Blue, "cookie"},
                           {ChipType::Chip, ItemColor::Blue, "blue"},
                           {ChipType::Chip, ItemColor::Red, "red"}};
  EXPECT_EQ(settings.GetChipDisplaySettings(ChipType::CookiePickup, ItemColor::Red)->displaySprite, "cookie");
  EXPECT_EQ(settings.GetChipDisplaySettings(ChipType::Chip, ItemColor::Red)->displaySprite, "red");
  EXPECT_EQ(settings.GetChipDisplaySettings(ChipType::Chip, ItemColor::Green), nullptr);

  settings.colorSettings = {{"plain", {{.itemColor = ItemColor::Red, .hue = 0.5f}}}};
  EXPECT_EQ(settings.GetChipChange(ItemColor::Red)->hue, 0.5f);
  EXPECT_EQ(settings.GetChipChange(ItemColor::Blue), nullptr);
  for (int selected : {-1, 1}) {
    settings.selectedColorSettings = selected;
    EXPECT_EQ(settings.GetChipChange(ItemColor::Red), nullptr);
  }

  EXPECT_EQ(settings.pipeSettings.GetColor(5), Color{});
  settings.pipeSettings.colorSettings = {{{1, 0, 0}}, {{0, 1, 0}}, {{0, 0, 1}}};
  EXPECT_EQ(settings.pipeSettings.GetColor(5), (Color{0, 0, 1}));
}

TEST_F(Tuning, EasesFollowTheCurvesOwnParameter) {
  EXPECT_FLOAT_EQ(QvMath::Ease::Linear.Eval(0.25f), 0.296875f);
  EXPECT_FLOAT_EQ(QvMath::Ease::EaseOutCubic.Eval(0.5f), 0.72875f);
  EXPECT_EQ(QvMath::Ease::EaseInSine.Eval(2), 1);
}

}  // namespace
}  // namespace QvMatch3
