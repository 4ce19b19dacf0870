#include "game/settings/ExperimentsScreen.h"

#include "engine/base/Log.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/settings/SettingsScreen.h"
#include "game/shell/NavigationManager.h"

void ExperimentsScreen::Show() {
  OpenScreen(this);
}

void ExperimentsScreen::Init() {
  label->SetText(QvPlayerSettings::instance()->GetName());
}

void ExperimentsScreen::ButtonCallback_StartExperiment() {
  const std::string name = label->text;
  Log::Info("Tester name is ", name);
  SettingsScreen::ResetGameProgress(name);
  CloseScreen(this);
}
