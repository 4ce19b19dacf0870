// Anything that takes time on the board after a move (a swap, an explosion, a rocket, a flight to a goal, a
// hint) is an action in a queue. Each step, the queue updates every action, and lifts the locks of those that
// have ended. While an action is running, the board has not settled.
//
// AddAction starts an action and runs it for the first time, with a time of 0, before it returns. An action
// may add others to the same queue; these run in the same pass.
#pragma once

#include <vector>

#include "game/match3/board/Lock.h"

namespace QvMatch3 {

class ActionManager;

class BoardAction {
 public:
  LockContainer lockContainer;
  bool isAlive = false;  // the action clears it when it is done
  bool isStarted = false;

  virtual ~BoardAction() = default;

  virtual void Reset() { isStarted = false; }  // so that it can be added again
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
