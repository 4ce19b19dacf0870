#include "game/server/sync/TakesProgress.h"

#include "game/shell/NavigationManager.h"

TakesProgress* TakesProgress::InFront() {
  auto* nav = QvMatch3::NavigationManager::instance();
  const auto* top = nav ? nav->CurrentScreen() : nullptr;
  return top && top->object ? top->object->Get<TakesProgress>() : nullptr;
}
