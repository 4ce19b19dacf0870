#include "game/match3/tuning/TuningToPlay.h"

#include <gtest/gtest.h>

#include "engine/base/Content.h"
#include "engine/base/Static.h"

namespace QvMatch3 {
namespace {

// A board reads its tuning all the time, so no board is started without a complete one.
TEST(TuningToPlay, IsWholeOrNone) {
  constexpr std::string_view wrong[] = {
      "", "{", R"({"type": "Nothing"})",
      R"({"type": "QvMatch3.Match3Settings", "pipeSettings": {"maxVelocity": 1}})"};
  for (bool isUsual : {true, false}) {
    for (std::string_view text : wrong) {
      Statics::Reset();
      Log::Keep();
      Register<Match3Settings>();
      std::string name = isUsual ? "QvMatch3.Match3Settings" : "Experiment";
      Content::AddFile(Concat("assets/", name, ".json"), std::string(text));
      if (!isUsual) Match3Settings::LetChoose({.name = [] { return std::string("Experiment"); }});
      const Match3Settings* tuning = TuningToPlay();
      EXPECT_EQ(tuning != nullptr, !isUsual) << text;
      if (tuning) EXPECT_TRUE(tuning->MissingValues().empty()) << text;
      EXPECT_GT(Log::Count(Log::Level::Error) + Log::Count(Log::Level::Warning), 0) << text;
    }
  }
  Statics::Reset();
}

}  // namespace
}  // namespace QvMatch3
