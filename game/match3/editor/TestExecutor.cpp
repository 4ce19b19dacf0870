#include "game/match3/editor/TestExecutor.h"

#include <cmath>
#include <cstdio>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/core/Ticks.h"
#include "game/match3/editor/LevelEditorVisualizer.h"
#include "game/match3/tuning/TuningToPlay.h"
#include "game/shell/NavigationManager.h"

namespace QvMatch3 {
namespace {

constexpr int differentSeeds = 1000;  // without a fixed seed, the clock chooses one of these

// The level with the boards that share its moves, as they are in memory now.
std::vector<LevelDefinition> BoardsWithLevelOf(LevelEditorVisualizer& editor) {
  const Match3StagesDB::Stage* stage = editor.StageOfLevel();
  std::vector<LevelDefinition> boards = stage ? LevelsOf(*stage) : std::vector<LevelDefinition>();
  if (boards.size() < 2) return {editor.level()};
  return boards;
}

std::string Stuck(const GameResults& results) {
  const auto stuck = std::ranges::count(results.gameResults, false, &GameResults::GameResult::isComplete);
  return stuck > 0 ? Concat("  Games that can't be won at all: ", stuck, "\n") : "";
}

std::string Line(const char* who, const GameResults& results) {
  const LevelFigures figures(results);
  double shuffles = 0;
  for (auto& game : results.gameResults) {
    for (const GameStats& stats : game.gameStats) shuffles += stats.shuffles;
  }
  char text[200];
  std::snprintf(text, sizeof text,
                "%s wins %.1f %%, with %.1f moves left.\n"
                "  5 more moves win %.0f %% of the lost games; %.2f shuffles a game\n",
                who, figures.won, figures.movesLeft, figures.nearlyWon,
                shuffles / std::max(1.0, static_cast<double>(results.gameResults.size())));
  return text + Stuck(results);
}

std::string HowFar(int played, int all) {
  const double percent = std::nearbyint(static_cast<double>(played) / std::max(1, all) * 100);
  return Concat("COMPLETE: ", static_cast<int>(percent), "%");
}

}  // namespace

void TestExecutor::StartTesting(const ExecuteArguments& arguments) {
  StopTesting();
  arguments_ = arguments;
  results.repeats = arguments.repeatTimes;
  results.levelName = arguments.visualizer->levelName();
  resultBefore_ = arguments.visualizer->resultString;
  wasOldBefore_ = isOld;
  executionEnum_.Start(arguments.visualizer->humanVisibleDebug ? PlaySeen() : Measure());
}

void TestExecutor::StopTesting() {
  if (isRunning()) TakeBack();
  Clear();
  executionEnum_.Stop();
  if (work_) work_->isStopped = true;
  if (thread_.joinable()) thread_.join();  // each core finishes its game first
  work_.reset();
}

void TestExecutor::Advance() {
  executionEnum_.Advance(Clock::FrameTime());
}

void TestExecutor::Clear() {
  results = {};
  countGamesPerMoves.clear();
}

// A test that was stopped has no result, so the previous one is shown again.
void TestExecutor::TakeBack() {
  arguments_.visualizer->resultString = resultBefore_;
  isOld |= wasOldBefore_;
}

// The thread uses copies of everything that it plays.
Steps TestExecutor::Measure() {
  LevelEditorVisualizer& editor = *arguments_.visualizer;
  LevelTester::Arguments games{.levelName = editor.levelName(),
                               .levels = BoardsWithLevelOf(editor),
                               .tuning = TuningToPlay(),
                               .repeatTimes = arguments_.repeatTimes,
                               .randomSeed = editor.setRandomSeed ? editor.randomSeed : 1};
  for (const LevelDefinition& board : games.levels) {
    if (!editor.CanBePlayed(board)) co_return;
  }
  std::string others;
  int movesCount = 0;
  for (const LevelDefinition& board : games.levels) {
    others += Concat(others.empty() ? "" : " + ", board.name.value_or(""));
    movesCount += board.goals.movesCount;
  }
  isOld = false;
  auto work = std::make_shared<Work>();
  work->measured = {.name = others, .movesCount = movesCount};
  work_ = work;
  thread_ = std::jthread([work, games]() mutable {
    work->measured.best = LevelTester::Run(games, &work->isStopped, &work->gamesPlayed);
    games.movesNoticed = noticedBySimplePlayer;
    work->measured.simple = LevelTester::Run(games, &work->isStopped, &work->gamesPlayed);
    work->isDone = true;
  });
  for (; !work->isDone; co_await NextFrame{})
    editor.resultString = HowFar(work->gamesPlayed, 2 * arguments_.repeatTimes);
  thread_.join();
  measured = std::move(work->measured);
  editor.lastResult = measured->best;
  measured->text =
      Concat(measured->name, ", ", movesCount, movesCount == 1 ? " move\n" : " moves\n",
             Line("The best player", measured->best), Line("The simple player", measured->simple));
  editor.resultString = measured->text;
  editor.playResult.clear();  // of a game that was played meanwhile
  ++measurements;
}

// Each game starts in the frame after the last one was over. If the editor has asked something meanwhile, the
// next game waits for the answer, because it would hide the question.
Steps TestExecutor::PlaySeen() {
  LevelEditorVisualizer& editor = *arguments_.visualizer;
  const int64_t start = Clock::LocalTicks();
  const int repeatTimes = arguments_.repeatTimes;
  const int firstSeed =
      editor.setRandomSeed ? editor.randomSeed : static_cast<int32_t>(start) % differentSeeds;
  for (int i = 0; i < repeatTimes; ++i) {
    editor.PlayGame({.game = {.setRandomSeed = true,
                              .randomSeed = firstSeed + i,
                              .isAIPlayer = true,
                              .isAIDebug = true,
                              .disableParticles = true},
                     .levels = {&editor.level()},
                     .listener = this});
    if (!editor.isGamePlaying) {  // the level was changed, and can't be played any more
      TakeBack();
      co_return Clear();
    }
    while (static_cast<int>(results.gameResults.size()) <= i ||
           NavigationManager::instance()->CurrentScreen())
      co_await NextFrame{};
  }
  editor.StopGame();
  for (auto& game : results.gameResults) {
    if (game.isComplete) ++countGamesPerMoves[game.numberOfMoves];
  }
  const std::string text = MovesTable(results) + Stuck(results);
  Log::Info("DURATION ", static_cast<double>(Clock::LocalTicks() - start) / Ticks::perSecond, "sec");
  Log::Info(text);
  editor.resultString = text;
  editor.lastResult = results;
  Clear();
}

void TestExecutor::OnGameComplete(const GameCompleteParams& completeParams) {
  GameResults::GameResult result{.numberOfMoves = completeParams.stageState->userMovesCount(),
                                 .isComplete = completeParams.isWin};
  if (const Match3Game* game = completeParams.game) {
    result.randomSeed = game->initParams.randomSeed;
    result.gameStats.push_back(game->board.gameStats);
  }
  results.gameResults.push_back(std::move(result));
  LevelEditorVisualizer& editor = *arguments_.visualizer;
  editor.StopGame();
  editor.resultString = HowFar(static_cast<int>(results.gameResults.size()), arguments_.repeatTimes);
}

}  // namespace QvMatch3
