#include "game/home/HomeScreen.h"

#include "engine/app/Application.h"
#include "engine/steps/Answer.h"
#include "game/core/ConfigBase.h"
#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/economy/SpecialOfferManager.h"
#include "game/economy/dialogs/DailyGiftsScreen.h"
#include "game/economy/dialogs/SpecialOfferDialog.h"
#include "game/sdk/SdkProxyController.h"
#include "game/sdk/api/OrvaneClientFactory.h"
#include "game/shell/Dialog.h"
#include "game/shell/Entrance.h"
#include "game/shell/FadingPicture.h"
#include "game/shell/QvSoundSystem.h"
#include "game/shell/TextDialog.h"

using Orvane::Utils::Localization;
using QvMatch3::Match3StagesDB;
using QvMatch3::NavigationManager;

void HomeScreen::OnEnabled() {
  ShowStage();
  isTalking_ = false;  // what was still to be said ended when this was left
  if (!hub().isReturning()) Enter();
}

void HomeScreen::StepAside() {
  auto* entrance = object().Get<Entrance>();
  for (auto& widget : widgetsToHide) {
    if (!widget) continue;
    if (entrance) entrance->LeaveOut(widget->object());
    FadingPicture::Leave(widget->object());
  }
  QvUtil::Hide(widgetsToHide);
}

void HomeScreen::Enter() {
  QvUtil::SetActive(widgetsToHide, true);
  ShowStage();
  panel->SetLabels();
  const Match3StagesDB::Stage& stage = Match3StagesDB::instance()->currentStage();
  if (isTalking_ || stage.startMessages.empty() || stage.isIntroMessageShown()) return;
  Run(SayStartMessages());
}

void HomeScreen::ShowStage() {
  const Match3StagesDB::Stage& stage = Match3StagesDB::instance()->currentStage();
  const std::string format = Localization::GetTranslation("Level {0}");
  QvUtil::ChangeText(levelCountLabel, QvFormat::Fill(format, stage.index + 1));
  QvUtil::Hide(levelDifficultyWidgets);
  using Difficulty = Match3StagesDB::Stage::Difficulty;
  (stage.difficulty == Difficulty::Normal ? normalDifficultySlyle
   : stage.difficulty == Difficulty::Hard ? hardDifficultySlyle
                                          : nightmareDifficultySlyle)
      .Apply();
}

void HomeScreen::ShowSpecialOffer() {
  if (!Orvane::Utils::SdkProxyController::IsIAP()) return QvUtil::Hide(specailOfferBtn);
  auto* offers = SpecialOfferManager::instance();
  QvUtil::ChangeText(specailOfferTimer, offers->Timer());
  QvUtil::SetActive(specailOfferBtn, offers->IsOfferEnabled());
}

// They count as read when the last one was closed: who leaves the game before sees them again.
Steps HomeScreen::SayStartMessages() {
  Match3StagesDB::Stage& stage = Match3StagesDB::instance()->currentStage();
  auto* nav = NavigationManager::instance();
  Ref<TextDialog> dialog = nav ? nav->FindScreen<TextDialog>() : nullptr;
  isTalking_ = true;
  StepAside();
  for (const std::string& message : stage.startMessages) {
    if (!dialog) break;
    Answer<> read;
    dialog->ShowOk({.message = message, .pictures = stage.startPictures}, read);
    co_await read;
  }
  isTalking_ = false;
  stage.SetIntroMessageShown(true);
  Enter();
}

void HomeScreen::ButtonCallback_PlayButtonClick() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  hub().ShowPregameDialog();
}

void HomeScreen::ButtonCallback_OnLivesClicked() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  hub().ShowLives();
}

void HomeScreen::ButtonCallback_OnDailyGiftButtonPress() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  auto* nav = NavigationManager::instance();
  if (auto* gifts = nav ? nav->FindScreen<DailyGiftsScreen>() : nullptr) nav->Push(gifts, false);
}

void HomeScreen::ButtonCallback_OnSettingsButtonPress() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  auto* nav = NavigationManager::instance();
  const char* name = ConfigBase::instance()->debug() ? "SettingsScreen" : "InGameSettingsScreen";
  if (auto* settings = nav ? nav->FindScreen(name) : nullptr) nav->Push(settings->object, false);
}

void HomeScreen::ButtonCallback_OnSpecialOfferButtonPress() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  auto* dialog = SpecialOfferDialog::instance();
  if (!dialog) return;
  StepAside();
  dialog->Show({this, &HomeScreen::Enter});
}

void HomeScreen::OnGoBack(NavigationManager&) {
  auto* publisher = Orvane::Utils::SdkProxyController::Instance();
  if (publisher && Orvane::OrvaneClientFactory::IsThere()) return publisher->Exit({}, {});
  Run(AskToLeave());
}

Steps HomeScreen::AskToLeave() {
  auto* dialog = Dialog::instance();
  if (!dialog) co_return;
  QvSoundSystem::Play(SFXType::FlyIn);
  Answer<bool> leave;
  dialog->Show(Localization::GetTranslation("Do you want to leave the game?"),
               Localization::GetTranslation("Yes"), Localization::GetTranslation("No"), leave);
  if (co_await leave) co_return Application::Quit();
  if (auto* nav = NavigationManager::instance()) nav->Remove(dialog, true);
}
