#include "game/settings/InGameSettingsScreen.h"

#include "engine/base/Clock.h"
#include "game/core/LineUp.h"
#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvSupportMenu.h"
#include "game/core/QvUtil.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/api/OrvaneClientFactory.h"
#include "game/server/sync/LoginToFBButton.h"
#include "game/server/sync/SignIn.h"
#include "game/settings/ExchangeCode.h"
#include "game/shell/NavigationManager.h"
#include "game/shell/QvSoundSystem.h"

using Orvane::Utils::SdkProxyController;

void InGameSettingsScreen::OnEnabled() {
  QvSoundSystem::Play(SFXType::FlyIn);
  isCodeAskedFor = false;
  Init();
  QvUtil::SetActive(help, SdkProxyController::IsHelp());
  QvUtil::SetActive(privacy, SdkProxyController::IsPrivacy() || SdkProxyController::IsProtocol());
  QvUtil::SetActive(excode, SdkProxyController::IsExcode());
  QvUtil::SetActive(rate, QvSupportMenu::instance()->canRateApp());
  const std::string whyNoShop = Orvane::OrvaneClientFactory::WhyMissing();
  QvUtil::ChangeText(noShopLabel, whyNoShop);
  QvUtil::SetActive(noShopLabel, !whyNoShop.empty());
  QvUtil::SetActive(signIn, LoginToFBButton::IsOffered());
  ShowPlayer();
}

// The player may sign in while this screen is open.
void InGameSettingsScreen::OnFrame() {
  if (SignIn::SignedIn() != player_) ShowPlayer();
}

void InGameSettingsScreen::ShowPlayer() {
  player_ = SignIn::SignedIn();
  const std::string format = Orvane::Utils::Localization::GetTranslation("You are signed in as {0}");
  QvUtil::ChangeText(playerLabel, QvFormat::Fill(format, {player_.userId}));
  QvUtil::SetActive(playerLabel, player_.isThere());
  PlaceColumn();
}

void InGameSettingsScreen::Init() {
  QvUtil::SetAlpha(testerImage, QvPlayerSettings::instance()->Model()->isTestUser ? 1 : 0);
}

void InGameSettingsScreen::PlaceColumn() {
  const float length = LineUp(column, Line::Column, columnGap, (columnBottom - columnTop) / 2);
  if (panel) panel->SetSize({panel->size.x, columnTop + length + columnBottom});
}

void InGameSettingsScreen::OnHelp() {
  SdkProxyController::OpenHelp();
}

void InGameSettingsScreen::OnPrivacy() {
  SdkProxyController::OpenPrivacy();
}

// Only one request at a time: the publisher's controller keeps one set of callbacks, so a second award would
// be lost.
void InGameSettingsScreen::OnExcode() {
  auto* publisher = SdkProxyController::Instance();
  if (!publisher || std::exchange(isCodeAskedFor, true)) return;
  auto isAnswered = [screen = Ref(this)] {
    if (screen) screen->isCodeAskedFor = false;
  };
  publisher->Excode(
      "",
      [=](const Json& award) {
        isAnswered();
        ExchangeCode::OnSuccess(award);
      },
      [=](const Orvane::Utils::FailedEventArgs& failure) {
        isAnswered();
        ExchangeCode::OnFailure(failure);
      },
      isAnswered);
}

void InGameSettingsScreen::ButtonCallback_OnRate() {
  QvSupportMenu::instance()->showRateApp();
  QvSoundSystem::Play(SFXType::ButtonPress);
}

void InGameSettingsScreen::ButtonCallback_OnTesterClick() {
  const double now = Clock::RealTime(), gap = now - std::exchange(lastClickTime, now);
  clicks = gap > waitSeconds ? 1 : clicks + 1;
  if (clicks <= tries) return;
  clicks = 0;
  auto& player = *QvPlayerSettings::instance();
  player.Model()->isTestUser = !player.Model()->isTestUser;
  player.Save();
  Init();
}

void InGameSettingsScreen::ButtonCallback_OnExit() {
  CloseScreen(this);
  QvSoundSystem::Play(SFXType::CancelPress);
}
