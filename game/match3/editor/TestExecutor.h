// Measures the level that is being edited: the automatic player plays it again and again.
//
// Usually the games aren't shown. The best player and the simple one each play all of them, on all cores,
// while the editor goes on drawing. All boards of a stage are played together, since they share their moves.
// With humanVisibleDebug, the games are shown on the screen, one after the other.
#pragma once

#include <atomic>
#include <map>
#include <optional>
#include <thread>

#include "engine/steps/Runner.h"
#include "game/match3/play/Match3GameListener.h"
#include "game/match3/tools/LevelTester.h"

namespace QvMatch3 {

class LevelEditorVisualizer;

class TestExecutor : public Match3GameListener {
 public:
  struct ExecuteArguments {
    int repeatTimes = 0;
    LevelEditorVisualizer* visualizer = nullptr;
  };

  struct ResultData {
    int moveCount = 0;
    int count = 0;  // games that needed this many moves
  };

  // The results of both players.
  struct Measured {
    std::string name;    // of the level, or the stage
    int movesCount = 0;  // that it allows
    GameResults best, simple;
    std::string text;  // a summary for designers
  };

  GameResults results;  // of games that are shown
  std::map<int, int> countGamesPerMoves;
  std::optional<Measured> measured;  // the last measurement
  int measurements = 0;              // how many there were
  bool isOld = false;                // the level has been changed since

  ~TestExecutor() override { StopTesting(); }

  const std::vector<GameResults::GameResult>& gameResults() const { return results.gameResults; }
  bool isRunning() const { return static_cast<bool>(executionEnum_); }

  void StartTesting(const ExecuteArguments& arguments);
  void StopTesting();
  void Advance();  // call it once a frame

  void OnGameStarted(const GameStartedParams&) override {}
  void OnGameComplete(const GameCompleteParams& completeParams) override;

 private:
  struct Work {
    std::atomic<bool> isStopped = false, isDone = false;
    std::atomic<int> gamesPlayed = 0;  // by both players
    Measured measured;
  };

  ExecuteArguments arguments_;
  engine::Runner executionEnum_;
  std::shared_ptr<Work> work_;
  std::jthread thread_;

  // The editor's result before the test.
  std::string resultBefore_;
  bool wasOldBefore_ = false;

  void Clear();
  void TakeBack();
  engine::Steps PlaySeen();
  engine::Steps Measure();
};

}  // namespace QvMatch3
