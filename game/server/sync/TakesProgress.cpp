#include "game/server/sync/TakesProgress.h"

#include "game/shell/NavigationManager.h"

using QvMatch3::NavigationManager;

TakesProgress* TakesProgress::Ready() {
  auto* nav = NavigationManager::instance();
  const auto* top = nav ? nav->CurrentScreen() : nullptr;
  auto* screen = top && top->object ? top->object->Get<TakesProgress>() : nullptr;
  return screen && screen->MayTakeProgress() ? screen : nullptr;
}

TakesProgress* TakesProgress::Visible() {
  auto* nav = NavigationManager::instance();
  return nav ? nav->GetVisible<TakesProgress>() : nullptr;
}
