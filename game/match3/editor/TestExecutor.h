// Measures the level that is being edited: the automatic player plays it again and again.
//
// Usually nobody sees that. The best player and the simple one each play all games as players see them, on
// all cores, while the drawing goes on; all boards of a stage are played together, since they share their
// moves. Only where people want to look, the games come onto the screen, one after the other.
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
    int count = 0;  // games that needed so many
  };

  // What both players made of it.
  struct Measured {
    std::string name;    // of the level, or the stage
    int movesCount = 0;  // that it allows
    GameResults best, simple;
    std::string text;  // what a designer wants to know of it
  };

  GameResults results;  // of games that are seen
  std::map<int, int> countGamesPerMoves;
  std::optional<Measured> measured;  // the last one
  int measurements = 0;              // so far
  bool isOld = false;                // the level has been changed since

  ~TestExecutor() override { StopTesting(); }

  const std::vector<GameResults::GameResult>& gameResults() const { return results.gameResults; }
  bool isRunning() const { return static_cast<bool>(executionEnum_); }

  void StartTesting(const ExecuteArguments& arguments);
  void StopTesting();
  void Advance();  // once a frame

  void OnGameStarted(const GameStartedParams&) override {}
  void OnGameComplete(const GameCompleteParams& completeParams) override;

 private:
  struct Work {
    std::atomic<bool> isStopped = false, isDone = false;
    std::atomic<int> gamesPlayed = 0;  // by both
    Measured measured;
  };

  ExecuteArguments arguments_;
  engine::Runner executionEnum_;
  std::shared_ptr<Work> work_;
  std::jthread thread_;

  // What the editor said before the test.
  std::string resultBefore_;
  bool wasOldBefore_ = false;

  void Clear();
  void TakeBack();
  engine::Steps PlaySeen();
  engine::Steps Measure();
};

}  // namespace QvMatch3
