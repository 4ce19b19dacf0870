// Each stage is as hard as its place in the list demands, and no two boards look alike.
//
// A simple automatic player measures this. It notices three moves and takes the best one; nearly every person
// plays better. The games are the same each time, so the test fails only after a change of a level or of the
// rules. So few games give only a rough figure. For a precise one run "levels --stages --games 1000", and set
// the moves of a level by that.
#include <gtest/gtest.h>

#include <atomic>
#include <map>
#include <set>
#include <thread>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "game/match3/levels/BoardAssets.h"
#include "game/match3/levels/ConveyorBelts.h"
#include "game/match3/stages/Stages.h"
#include "game/match3/tools/LevelTester.h"
#include "game/match3/tuning/TuningToPlay.h"

namespace QvMatch3 {
namespace {

using Stage = Match3StagesDB::Stage;

constexpr int stagesThatTeach = 10;

#if __has_feature(address_sanitizer)
constexpr bool isMeasuring = false;  // only optimised builds measure
#else
constexpr bool isMeasuring = true;
#endif

class Stages : public testing::Test {
 protected:
  Match3StagesDB* list = nullptr;

  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    RegisterBoardAssets();
    RegisterStages();
    list = Assets::Load<Match3StagesDB>(TypeName<Match3StagesDB>());
    ASSERT_TRUE(list);
    for (const Stage& stage : list->stages) ASSERT_FALSE(LevelsOf(stage).empty()) << Log::Lines().back().text;
  }
  void TearDown() override { Statics::Reset(); }

  bool IsPeak(size_t place) const { return list->stages[place].difficulty() != Stage::Difficulty::Normal; }

  // The percentage of games that the simple player should win. It falls evenly from the first stage after
  // those that teach to the last one, and is higher right after a peak.
  double WonAt(size_t place) const {
    if (place < stagesThatTeach) return 98;
    const Stage::Difficulty difficulty = list->stages[place].difficulty();
    const auto [first, last] = difficulty == Stage::Difficulty::Hard        ? std::pair(50, 30)
                               : difficulty == Stage::Difficulty::Nightmare ? std::pair(30, 17)
                               : IsPeak(place - 1)                          ? std::pair(95, 85)
                                                                            : std::pair(88, 68);
    const auto way = static_cast<double>(place - stagesThatTeach) /
                     static_cast<double>(list->stages.size() - 1 - stagesThatTeach);
    return first + (last - first) * way;
  }

  // The percentage of games won.
  double Won(const Stage& stage, int games, int movesNoticed) const {
    SCOPED_TRACE(stage.levelReference.levelName.value_or(""));
    const GameResults results = LevelTester::Run({.levels = LevelsOf(stage),
                                                  .tuning = TuningToPlay(),
                                                  .repeatTimes = isMeasuring ? games : 2,
                                                  .movesNoticed = movesNoticed});
    for (auto& game : results.gameResults) EXPECT_TRUE(game.isComplete) << "seed " << game.randomSeed;
    return LevelFigures(results).won;
  }
};

// A few games are enough to judge most stages. Stages with a doubtful result are played more often.
TEST_F(Stages, AreAsHardAsTheirPlaceSays) {
  double apart = 0;
  for (size_t place = 0; place < list->stages.size(); ++place) {
    const Stage& stage = list->stages[place];
    const double wanted = WonAt(place);
    double won = Won(stage, 25, noticedBySimplePlayer);
    if (!isMeasuring) continue;
    if (std::abs(won - wanted) > 10) won = Won(stage, 125, noticedBySimplePlayer);
    EXPECT_NEAR(won, wanted, 10) << "stage " << place + 1 << ", " << *stage.levelReference.levelName;
    apart += won - wanted;
  }
  EXPECT_NEAR(apart / static_cast<double>(list->stages.size()), 0, 3) << "the average over all stages";
}

// A player who sees every move can win the hardest stages, so these take thinking, not luck.
TEST_F(Stages, CanBeWonByThinking) {
  for (size_t place = 0; place < list->stages.size(); ++place) {
    if (!IsPeak(place)) continue;
    const Stage& stage = list->stages[place];
    const double least = stage.difficulty() == Stage::Difficulty::Nightmare ? 60 : 80;
    const double won = Won(stage, 30, 0);
    if (isMeasuring)
      EXPECT_GE(won, least - 10) << "stage " << place + 1 << ", " << *stage.levelReference.levelName;
  }
}

// Returns 1 if a player who has run out of moves and buys more wins without making another move.
int WonWithoutMove(const std::vector<LevelDefinition>& levels, const Match3Settings& tuning, int seed) {
  StagePlay play(tuning, levels,
                 {.setRandomSeed = true,
                  .randomSeed = seed,
                  .aiMovesNoticed = noticedBySimplePlayer,
                  .disableParticles = true});
  constexpr int offers = 3, framesToWait = 180;  // the player waits for a while after buying
  int bought = 0, waited = framesToWait;
  for (int frames = 0; frames < 30 * 60 * 60; ++frames) {
    if (play.outcome() == GameEndNews::Won) return bought > 0 && waited < framesToWait;
    if (play.outcome()) {
      if (bought++ == offers || play.outcome() != GameEndNews::OutOfMoves) return 0;
      waited = 0;
      play.Handle({.kind = PanelRequest::Kind::Continue, .offer = {.movesCount = 5}});
    }
    Match3Game& game = play.game();
    if (++waited > framesToWait && game.board.isBoardSettled && !game.isUserInteractionSuspended())
      game.aiPlayer.FindBestMove();
    play.OnFrame(1 / 60.0f);
  }
  ADD_FAILURE() << "seed " << seed << " does not end";
  return 0;
}

// Belts bring pieces together after the last move, too.
TEST_F(Stages, AreLostOnlyWhenNothingIsLeftToHappen) {
  const Match3Settings& tuning = *TuningToPlay();
  for (const Stage& stage : list->stages) {
    const std::vector<LevelDefinition> levels = LevelsOf(stage);
    auto hasBelts = [](auto& level) { return !level.GetConveyorBelts().conveyorBeltList.empty(); };
    if (std::ranges::none_of(levels, hasBelts)) continue;
    std::atomic<int> won = 0, next = 1;
    {
      std::vector<std::jthread> threads;
      for (int i = 0; i < 8; ++i) {
        threads.emplace_back([&] {
          const Log::Silence silence;
          for (int seed; (seed = next++) <= (isMeasuring ? 200 : 2);)
            won += WonWithoutMove(levels, tuning, seed);
        });
      }
    }
    EXPECT_EQ(won, 0) << *levels[0].name;
  }
}

// The outline of a board, independent of its place in the grid. A mirrored board has the same outline.
std::set<std::pair<int, int>> OutlineOf(const LevelDefinition& level) {
  std::set<std::pair<int, int>> cells, mirrored;
  int left = 99, right = 0, bottom = 99;
  auto forEachCell = [&](auto&& visit) {
    for (auto& cell : level.boardSlots()) {
      if (cell.slotType == SlotType::PlayingSpace) visit(cell.position.x, cell.position.y);
    }
  };
  forEachCell([&](int x, int y) {
    left = std::min(left, x);
    right = std::max(right, x);
    bottom = std::min(bottom, y);
  });
  forEachCell([&](int x, int y) {
    cells.emplace(x - left, y - bottom);
    mirrored.emplace(right - x, y - bottom);
  });
  return std::min(cells, mirrored);
}

TEST_F(Stages, HaveBoardsThatLookDifferent) {
  std::map<std::set<std::pair<int, int>>, std::string> seen;
  for (const LevelDefinition& level : LevelDB::instance()->levels) {
    auto [other, isNew] = seen.emplace(OutlineOf(level), *level.name);
    EXPECT_TRUE(isNew) << *level.name << " has the outline of " << other->second;
  }
}

}  // namespace
}  // namespace QvMatch3
