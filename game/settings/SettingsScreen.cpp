#include "game/settings/SettingsScreen.h"

#include "engine/net/ContentPack.h"
#include "game/analytics/AWSFirehoseAnalytics.h"
#include "game/core/ConfigBase.h"
#include "game/core/QvUtil.h"
#include "game/economy/EnergyManager.h"
#include "game/home/progress/RoomsBackend.h"
#include "game/match3/screens/StageSelectionScreen.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/persistence/QvUID.h"
#include "game/persistence/SavedTogether.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/settings/ExperimentsScreen.h"
#include "game/shell/NavigationManager.h"

void SettingsScreen::OnEnabled() {
  for (auto& button : {experimentsButton, stagesSelectionButton})
    QvUtil::SetActive(button, ConfigBase::instance()->debug());
}

void SettingsScreen::ResetGameProgress(const std::string& name) {
  const SavedTogether all;
  QvMatch3::Match3StagesDB::instance()->ResetAll();
  RoomsBackend::instance()->Reset();
  QvPlayerSettings::instance()->ResetEverything();
  QvPlayerSettings::instance()->SetName(name);
  EnergyManager::instance()->FillEnergy();
  QvUIDPrivate::Reset();
  auto* analytics = World::Find<AWSFirehoseAnalytics>();
  if (!analytics) return;
  analytics->ResetModel();
  analytics->SetSessionID(QvUID::NewGuid());
}

void SettingsScreen::Close() {
  CloseScreen(this);
}

void SettingsScreen::ButtonCallback_ResetGameProgress() {
  ResetGameProgress();
  Close();
}

void SettingsScreen::ButtonCallback_ResetAndGiveStars() {
  const SavedTogether all;
  ResetGameProgress();
  ButtonCallback_GiveStars();
  Close();
}

void SettingsScreen::ButtonCallback_GiveStars() {
  QvPlayerSettings::instance()->walletManager().AddCurrency(CurrencyType::diamonds, 1000);
}

void SettingsScreen::ButtonCallback_ClearCache() {
  ContentPack::ForgetAll();
}

void SettingsScreen::ButtonCallback_ShowExperimentsScreen() {
  if (auto* experiments = FindScreen<ExperimentsScreen>()) experiments->Show();
}

void SettingsScreen::ButtonCallback_ShowStageSelectionScreen() {
  if (auto* stages = FindScreen<QvMatch3::StageSelectionScreen>()) stages->Show();
}
