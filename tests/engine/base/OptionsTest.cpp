#include "engine/base/Options.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class ReadOptions : public testing::Test {
 protected:
  std::string level, told;
  std::vector<std::string> others;
  int seed = 1, every = 3;
  double after = 5;
  bool isFast = false;

  std::optional<int> Read(std::vector<const char*> words) {
    words.insert(words.begin(), "play");
    Options options("Plays.");
    options.Add("--level NAME", level, "the level");
    options.Add("--seed NUMBER", seed, "of the game");
    options.Add("--after SECONDS", after, "it ends");
    options.AddCount("--every FRAMES", every, "a picture");
    options.Add("--fast", isFast, "as fast as it can");
    if (!others.empty()) {
      others.clear();
      options.AddOthers(
          "STAGE", [&](const std::string& word) { return others.emplace_back(word) != "99"; }, "");
    }
    testing::internal::CaptureStderr();
    testing::internal::CaptureStdout();
    auto result = options.Read(static_cast<int>(words.size()), words.data());
    told = testing::internal::GetCapturedStderr() + testing::internal::GetCapturedStdout();
    return result;
  }
};

TEST_F(ReadOptions, TakesThemInAnyOrder) {
  EXPECT_EQ(Read({}), std::nullopt);
  EXPECT_EQ(Read({"--fast", "--seed", "-7", "--level", "bone", "--after", "0.5", "--every", "1"}),
            std::nullopt);
  EXPECT_EQ(level, "bone");
  EXPECT_EQ(seed, -7);
  EXPECT_EQ(after, 0.5);
  EXPECT_EQ(every, 1);
  EXPECT_TRUE(isFast);
  EXPECT_EQ(told, "");
}

TEST_F(ReadOptions, TellsWhatThereIsInsteadOfGuessing) {
  struct {
    std::vector<const char*> words;
    const char* mistake;
  } cases[] = {{{"--levle", "bone"}, "\"--levle\""},
               {{"bone"}, "\"bone\""},
               {{"--seed"}, "--seed NUMBER"},
               {{"--level", "--fast"}, "--level NAME"},
               {{"--level", ""}, "--level NAME"},
               {{"--seed", "7x"}, "\"7x\""},
               {{"--after", "nan"}, "\"nan\""},
               {{"--every", "0"}, "\"0\""},
               {{"--seed", "99999999999"}, "\"99999999999\""}};
  for (auto& c : cases) {
    EXPECT_EQ(Read(c.words), 1) << c.mistake;
    EXPECT_NE(told.find(c.mistake), told.npos) << told;
    EXPECT_NE(told.find("--after SECONDS   it ends\n"), told.npos) << told;
  }
  EXPECT_EQ(Read({"--seed", "3", "--help"}), 0);
  EXPECT_TRUE(told.starts_with("Plays.\n")) << told;
}

TEST_F(ReadOptions, OtherWordsAreRefusedByWhoTakesThem) {
  others = {"some"};
  EXPECT_EQ(Read({"12", "--fast", "bone"}), std::nullopt);
  EXPECT_EQ(others, (std::vector<std::string>{"12", "bone"}));
  EXPECT_EQ(Read({"99"}), 1);
  EXPECT_NE(told.find("no STAGE \"99\""), told.npos) << told;
}

}  // namespace
}  // namespace engine
