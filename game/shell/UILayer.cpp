#include "game/shell/UILayer.h"

#include "game/shell/QvSoundSystem.h"

void UILayer::OnGoBack(QvMatch3::NavigationManager& nav) {
  if (!escToGoBack) return;
  if (auto* listener = object().Get<IBackKeyListener>()) return listener->OnBackKey();
  nav.Remove(this, true);
  QvSoundSystem::Play(backSound);
}
