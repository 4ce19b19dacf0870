// The base of actions that consist of one sequence over several steps.
//
// The constructor gets the things to work on, and places the locks. The sequence starts with the first
// update, which has a time of 0. When it ends, the action ends, too. In the sequence, co_await NextFrame{}
// waits for the next step and returns the duration of that step.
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

  // Waits in the board's time, starting with the current step. `passed` is the time that has passed already.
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
