#include "game/match3/board/ActionManager.h"

#include <algorithm>

namespace QvMatch3 {

void ActionManager::AddAction(BoardAction& action) {
  actions.push_back(&action);
  if (!action.isStarted) action.OnStart(*this);
  if (action.isAlive) action.OnUpdate(0);
  if (action.isAlive) return;

  // The action may have added others after itself.
  auto last = std::find(actions.rbegin(), actions.rend(), &action);
  actions.erase(std::next(last).base());
  action.lockContainer.UnlockAll();
}

void ActionManager::OnUpdate(float deltaTime) {
  for (size_t i = 0; i < actions.size();) {  // the list may grow during an update
    BoardAction& action = *actions[i];
    if (!action.isStarted) action.OnStart(*this);
    if (action.isAlive) action.OnUpdate(deltaTime);
    if (action.isAlive) {
      ++i;
      continue;
    }
    actions.erase(actions.begin() + static_cast<std::ptrdiff_t>(i));
    action.lockContainer.UnlockAll();
  }
}

}  // namespace QvMatch3
