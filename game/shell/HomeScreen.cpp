#include "game/shell/HomeScreen.h"

#include "engine/app/Application.h"
#include "engine/steps/Answer.h"
#include "game/shell/Dialog.h"
#include "game/shell/QvSoundSystem.h"
#include "game/shell/TextDialog.h"

void HomeScreen::ButtonCallback_OnPlay() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  auto* nav = QvMatch3::NavigationManager::instance();
  auto* dialog = nav ? nav->FindScreen<TextDialog>() : nullptr;
  if (dialog) dialog->ShowOk({.message = "The first level is still being sewn."}, {});
}

void HomeScreen::OnGoBack(QvMatch3::NavigationManager&) {
  Run(AskToLeave());
}

Steps HomeScreen::AskToLeave() {
  Ref<Dialog> dialog = Dialog::instance();
  if (!dialog) co_return;
  QvSoundSystem::Play(SFXType::FlyIn);
  Answer<bool> leave;
  dialog->Show("Do you want to leave the game?", "Yes", "No", leave);
  if (co_await leave) co_return Application::Quit();
  if (auto* nav = QvMatch3::NavigationManager::instance()) nav->Remove(dialog, true);
}
