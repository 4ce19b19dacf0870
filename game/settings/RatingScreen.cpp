#include "game/settings/RatingScreen.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/analytics/RateDialog.h"
#include "game/core/QvSupportMenu.h"
#include "game/core/QvUtil.h"
#include "game/settings/RateCallerSettings.h"
#include "game/shell/NavigationManager.h"
#include "game/shell/QvSoundSystem.h"

void RatingScreen::OnEnabled() {
  QvUtil::Hide(widgetsToHide);
  Run(Ask());
}

void RatingScreen::OnFrame() {
  buttonState.time += Clock::UnscaledFrameTime();
}

// Doesn't ask for a rating if there is no page for it.
Steps RatingScreen::Ask() {
  Say("Are you enjoying Domivo?");
  ShowYesNo("Yes", "No");
  co_await WaitForTap();
  if (!buttonState.isAccepted) {
    End(false, false);
    co_return RateCallerSettings::instance()->OnUserNotLike();
  }

  Say("Wohoo!!!");
  clickToContinueStyle.Apply();
  co_await WaitForTap();
  const auto& support = *QvSupportMenu::instance();
  if (!support.canRateApp()) co_return End(true, false);

  Say("Please leave us a Rating");
  ShowYesNo("Yes", "Later");
  co_await WaitForTap();
  const bool isGoingToRate = buttonState.isAccepted;
  if (isGoingToRate) {
    support.showRateApp([](bool hasOpened) {
      if (hasOpened) RateCallerSettings::instance()->OnUserRated();
    });
  }
  End(true, isGoingToRate);
}

void RatingScreen::Say(const std::string& text) {
  QvSoundSystem::Play(SFXType::FlyIn);
  QvUtil::ChangeText(mainlabel, text);
  QvUtil::Hide(widgetsToHide);
  PlayInState();
}

void RatingScreen::ShowYesNo(const std::string& yesText, const std::string& noText) {
  QvUtil::ChangeText(yesLabel, yesText);
  QvUtil::ChangeText(noLabel, noText);
  buttonStyle.Apply();
}

void RatingScreen::PlayInState() {
  if (mainAnimation) mainAnimation->Play(inState);
}

Steps RatingScreen::WaitForTap() {
  buttonState = {};
  while (!buttonState.isDone) co_await NextFrame{};
}

void RatingScreen::ButtonPress(bool success) {
  Log::Info(success ? "On Yes" : "On No");
  Log::Info("BUTTON PRESS");
  if (buttonState.time < minTimeBeforeClick) return;
  QvSoundSystem::Play(success ? SFXType::ButtonPress : SFXType::CancelPress);
  buttonState.isAccepted = success;
  buttonState.isDone = true;
  Log::Info("Is Done");
}

void RatingScreen::End(bool isLike, bool isGoingToRate) {
  CloseScreen(this);
  Analytics::RateDialog event;
  event.timesShown = RateCallerSettings::instance()->timesShown();
  event.isLike = isLike;
  event.isGoingToRate = isGoingToRate;
  event.Send();
}
