// The base of actions whose work is one sequence over several steps.
//
// An action is made with what it is to work on, and takes its locks then. Its sequence begins with the first
// update, which is told a time of 0, and the action ends with it. While it waits for the next step,
// co_await NextFrame{} answers the time of that step.
#pragma once

#include "engine/steps/Steps.h"
#include "game/match3/board/ActionManager.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {

class SteppedAction : public BoardAction {
 public:
  void OnUpdate(float deltaTime) override {
    if (!hasBegun_) steps_ = Run();
    hasBegun_ = true;
    isAlive = steps_.Advance(deltaTime);
  }

 protected:
  Match3Game& game;
  Match3Board& board;
  const Match3Settings& tuning;

  explicit SteppedAction(Match3Game& game) : game(game), board(game.board), tuning(game.tuning) {}

  virtual Steps Run() = 0;

  // Waits by the time of the board, beginning with that of the current step; some of it may have passed.
  Steps Pause(float duration, float passed = 0) {
    while (passed < duration) {
      passed += board.currentDeltaTime;
      co_await NextFrame{};
    }
  }

 private:
  Steps steps_;
  bool hasBegun_ = false;
};

}  // namespace QvMatch3
