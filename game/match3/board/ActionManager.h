// Whatever takes time on the board after a move (swaps, explosions, rockets, flights to a goal, hints) is an
// action in a queue. The queue advances every action once in each step and lifts its locks when it ends;
// while one is running, the board has not settled.
//
// An action starts, and runs for the first time with a time of 0, before AddAction returns. It may add others
// to the same queue; those follow in the same pass.
#pragma once

#include <vector>

#include "game/match3/board/Lock.h"

namespace QvMatch3 {

class ActionManager;

class BoardAction {
 public:
  LockContainer lockContainer;
  bool isAlive = false;  // cleared by the action when it is done
  bool isStarted = false;

  virtual ~BoardAction() = default;

  virtual void Reset() { isStarted = false; }  // it can be added again
  virtual void OnStart(ActionManager&) { isAlive = isStarted = true; }
  virtual void Stop() {}
  virtual void OnUpdate(float) {}
};

class ActionManager {
 public:
  std::vector<BoardAction*> actions;  // in the order in which they were added

  int ActionCount() const { return static_cast<int>(actions.size()); }

  void AddAction(BoardAction& action);
  void OnUpdate(float deltaTime);
};

}  // namespace QvMatch3
