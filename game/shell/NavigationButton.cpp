#include "game/shell/NavigationButton.h"

#include "game/shell/NavigationManager.h"
#include "game/shell/QvSoundSystem.h"

void NavigationButton::OnClick() {
  auto* nav = QvMatch3::NavigationManager::instance();
  if (!nav) return;
  if (action == ActionType::Pop) {
    QvSoundSystem::Play(pressSound);
    nav->Pop(true);
  } else if (auto* screen = nav->FindScreen(screenName)) {
    nav->Push(screen->object, action == ActionType::PushModal);
    QvSoundSystem::Play(pressSound);
  }
}
