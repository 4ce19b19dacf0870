// The stages are as hard as they say. The simple player tells, who notices three moves and takes the best;
// nearly everybody does better.
//
// The games are the same ones each time, so this fails only after a change, of a level or of the rules. Then
// "levels --stages --games 1000" tells more, and the moves of a level are set by that.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "game/match3/board/BoardAssets.h"
#include "game/match3/stages/Stages.h"
#include "game/match3/tools/LevelTester.h"
#include "game/match3/tuning/TuningToPlay.h"

namespace QvMatch3 {
namespace {

using Stage = Match3StagesDB::Stage;

constexpr int stagesThatTeach = 10;
constexpr double noise = 8;  // of so few games

struct Band {
  double from, to;  // percent of the games won
};

Band BandOf(const Stage& stage, int number) {
  if (number <= stagesThatTeach) return {95, 100};
  if (stage.difficulty == Stage::Difficulty::Hard) return {25, 40};
  if (stage.difficulty == Stage::Difficulty::Nightmare) return {15, 25};
  return {60, 80};
}

TEST(Stages, AreAsHardAsTheySay) {
  int games = 200;
#if __has_feature(address_sanitizer)
  games = 2;  // the optimised test measures
#endif
  Statics::Reset();
  Log::Keep();
  RegisterBoardAssets();
  RegisterStages();
  auto* list = Assets::Load<Match3StagesDB>(TypeName<Match3StagesDB>());
  ASSERT_TRUE(list);
  for (int number = 1; const Stage& stage : list->stages) {
    SCOPED_TRACE(Concat("stage ", number, ", ", stage.levelReference.levelName.value_or("")));
    const GameResults results = LevelTester::Run(
        {.levels = LevelsOf(stage), .tuning = TuningToPlay(), .repeatTimes = games, .isSimplePlayer = true});
    for (auto& game : results.gameResults) EXPECT_TRUE(game.isComplete) << "seed " << game.randomSeed;
    const Band band = BandOf(stage, number++);
    if (games < 100) continue;
    const double won = LevelFigures(results).won;
    EXPECT_GE(won, band.from - noise);
    EXPECT_LE(won, band.to + noise);
  }
  Statics::Reset();
}

}  // namespace
}  // namespace QvMatch3
