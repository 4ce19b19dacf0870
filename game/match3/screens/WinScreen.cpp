#include "game/match3/screens/WinScreen.h"

#include "engine/base/Clock.h"
#include "game/core/ConfigBase.h"
#include "game/core/Localization.h"
#include "game/core/QvUtil.h"
#include "game/economy/dialogs/ThanksHeldBack.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/match3/tuning/Match3Settings.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/AdsController.h"
#include "game/sdk/SdkProxyController.h"
#include "game/shell/QvSoundSystem.h"

namespace QvMatch3 {

using Orvane::Utils::AdsController;
using Orvane::Utils::Localization;
using Orvane::Utils::SdkProxyController;

namespace {

void AddToWallet(int64_t coins) {
  QvPlayerSettings::instance()->walletManager().AddCurrency(CurrencyType::coins, static_cast<int>(coins));
}

Steps Fade(std::vector<Ref<Group>> groups, float from, float to, float duration) {
  for (float time = 0; time <= duration;) {
    time += co_await NextFrame{};
    for (Group* group : groups) QvUtil::SetAlpha(group, Lerp(from, to, time / duration));
  }
}

}  // namespace

void WinScreen::Show(InitArguments arguments) {
  initArguments = std::move(arguments);
  QvUtil::Show(this);
  Init();
  ShowAdvertisement();
}

void WinScreen::Hide() {
  QvUtil::Hide(this);
}

void WinScreen::OnEnabled() {
  QvUtil::SetActive(WatchVideo, AdsController::IsRewardVideoLoaded());
}

void WinScreen::Init() {
  rewradCoins = adclickedReward = shownLevel = 0;
  isSliderEnable = true;
  tapToContinue->Hide();
  if (IWonStage* game = initArguments.game) {
    game->StartWinScreenBoardAnimation();
    game->HideVisibleObjects();
    game->SuspendGameSounds();
  }
  for (Group* group : thingsTofadeAtEnd) QvUtil::SetAlpha(group, 1);
  star->Show(initArguments.currentStars > initArguments.previousStars);
  coins->Init(initArguments.coinsWon());
  animationEnum.Start(DoPlainAnimation());
}

void WinScreen::OnFrame() {
  MoveSlider(Clock::FrameTime());
}

Steps WinScreen::DoPlainAnimation() {
  const ThanksHeldBack thanks;  // they would open behind this screen
  QvSoundSystem::Play(SFXType::WinScreenStart);
  QvUtil::SetActive(thingsToHideAtEnd, true);
  QvUtil::Show(normalAnimationContainer);
  for (float time = 0; time < minTimeBeforeCanTap;) time += co_await NextFrame{};
  co_await tapToContinue->DoWaitForTap();
  normalAnimationContainer->Stop();
  isSliderEnable = false;
  initArguments.onMiddle();
  co_await DoEnd();
}

Steps WinScreen::DoEnd() {
  const int64_t before = initArguments.previousCoins, won = AllCoins();
  const Ref<CurrencyDisplay> starDisplay = DisplayFor(CurrencyType::diamonds);
  const Ref<CurrencyDisplay> coinDisplay = DisplayFor(CurrencyType::coins);
  const WinScreenSettings& settings = Match3Settings::instance()->winScreenSettings;
  const auto flying = static_cast<int>(std::min<int64_t>(won, settings.maxCoinsToAnimate));
  QvSoundSystem::Play(SFXType::WinScreenReceieveAnimationStart);
  QvUtil::Hide(thingsToHideAtEnd);
  co_await Together({Fade(thingsTofadeAtEnd, 1, 0, settings.backgroundFadeOutDuration),
                     star->DoMoveTo(initArguments.starRect, starDisplay, initArguments.previousStars,
                                    initArguments.currentStars),
                     coins->DoMoveCoins(flying, initArguments.coinRect, coinDisplay, before, before + won)});
  if (coinDisplay) coinDisplay->DisplayCount(before + AllCoins());  // a video may have paid meanwhile
  Hide();
  initArguments.onComplete();
}

int64_t WinScreen::AllCoins() const {
  return initArguments.coinsWon() + rewradCoins + adclickedReward;
}

CurrencyDisplay* WinScreen::DisplayFor(CurrencyType type) const {
  return initArguments.currencyPanel ? initArguments.currencyPanel->DisplayForCurrency(type) : nullptr;
}

// Rewards from the publisher. They may arrive at any time, and are put into the wallet at once.

void WinScreen::ShowAdvertisement() {
  if (Match3StagesDB::instance()->currentStage().index < ConfigBase::instance()->adStartLevel()) return;
  AdsController::ShowInterstitial({}, {this, &WinScreen::OnAdvertisementClicked});
}

void WinScreen::OnAdvertisementClicked() {
  const bool isPaid = SdkProxyController::GetAppInfo("ad_click_reward", "") == "true";
  if (!isPaid || adclickedReward > 0) return;
  adclickedReward = 500;
  AddToWallet(adclickedReward);
  SdkProxyController::ShowToast(Localization::GetTranslation("ad_click_tip"), 0);
}

void WinScreen::OnWatchVideoClick() {
  if (!isSliderEnable || !AdsController::IsRewardVideoLoaded()) return;
  isSliderEnable = false;
  Run(ShowVideo(initArguments.coinsWon() * (GetWatchVideoLevel(WatchVideoSlider->value) - 1)));
}

Steps WinScreen::ShowVideo(int64_t reward) {
  Answer<bool> paid;
  AdsController::ShowRewardVideo(
      [reward, screen = Ref(this)](int) {
        AddToWallet(reward);
        if (screen) screen->OnVideoPaid(reward);
      },
      paid);
  if (!co_await paid) isSliderEnable = true;
}

void WinScreen::OnVideoPaid(int64_t reward) {
  if (!object().active()) {  // the panel has already counted up without this reward
    if (initArguments.currencyPanel) initArguments.currencyPanel->SetLabels();
    return;
  }
  rewradCoins += reward;
  coins->SetLabels(initArguments.coinsWon() + rewradCoins);
  QvUtil::Hide(WatchVideo);
}

void WinScreen::MoveSlider(float time) {
  constexpr float speed = 3;  // lengths of the slider per second
  if (!isSliderEnable) return;
  const float place = WatchVideoSlider->value + (isSliderRight ? speed : -speed) * time;
  if (place >= 1) isSliderRight = false;
  if (place <= 0) isSliderRight = true;
  WatchVideoSlider->SetValue(place);
  ShowLevel();
}

void WinScreen::ShowLevel() {
  const int level = GetWatchVideoLevel(WatchVideoSlider->value);
  if (std::exchange(shownLevel, level) == level) return;
  QvUtil::ChangeText(WatchVideoLevel, Concat(Localization::GetTranslation("Get"), " x", level));
  QvUtil::ChangeText(WatchVideoEarn, Concat("+", initArguments.coinsWon() * level));
}

// The multipliers as the slider's picture shows them: 4 in the middle, 3 beside it, 2 outside.
int WinScreen::GetWatchVideoLevel(float sliderValue) {
  constexpr float width = 267;
  if (sliderValue < 67 / width || sliderValue > 200 / width) return 2;
  if (sliderValue < 114 / width || sliderValue > 153 / width) return 3;
  return 4;
}

}  // namespace QvMatch3
