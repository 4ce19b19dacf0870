#include "game/shell/HomeScreen.h"

#include "engine/app/Application.h"
#include "game/shell/Dialog.h"
#include "game/shell/QvSoundSystem.h"
#include "game/shell/TextDialog.h"

void HomeScreen::ButtonCallback_OnPlay() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  auto* nav = QvMatch3::NavigationManager::instance();
  auto* dialog = nav ? nav->GetObject<TextDialog>() : nullptr;
  if (dialog) dialog->ShowOk({.message = "The first level is still being sewn."}, {});
}

void HomeScreen::OnGoBack(QvMatch3::NavigationManager& nav) {
  auto* dialog = nav.GetObject<Dialog>();
  if (!dialog) return;
  QvSoundSystem::Play(SFXType::FlyIn);
  dialog->Show("Do you want to leave the game?", "Yes", "No", [](bool leave) {
    if (leave) return Application::Quit();
    if (auto* manager = QvMatch3::NavigationManager::instance()) manager->Pop(true);
  });
}
