#include "game/server/sync/TakesProgress.h"

#include "game/shell/NavigationManager.h"

using QvMatch3::NavigationManager;

TakesProgress* TakesProgress::InFront() {
  auto* nav = NavigationManager::instance();
  const auto* top = nav ? nav->CurrentScreen() : nullptr;
  return top && top->object ? top->object->Get<TakesProgress>() : nullptr;
}

TakesProgress* TakesProgress::Visible() {
  auto* nav = NavigationManager::instance();
  return nav ? nav->GetVisible<TakesProgress>() : nullptr;
}
