#include "game/sdk/AdsController.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/store/Preferences.h"
#include "game/core/Localization.h"
#include "game/sdk/SdkProxyController.h"
#include "game/shell/Toast.h"

namespace Orvane::Utils {
namespace {

const char* noAdsKey = "No_Ads";

// In seconds. If a video opens later, or a reward arrives later, it still counts. Only the caller doesn't
// wait any longer.
constexpr float timeToOpen = 10;
constexpr float timeToClose = 60;
constexpr float doubleTap = 1;  // the video may open between two taps
constexpr float timeFromCloseToReward = 0.5f;

}  // namespace

void AdsController::OnStarted() {
  isAdsPurchased_ = Preferences::GetInt(noAdsKey) == 1;
  OrvaneClientFactory::WhenThere({this, &AdsController::Begin});
}

void AdsController::Begin() {
  RequestBanner();
  RequestInterstitial();
  RequestFullScreen();
  InitRewardedVideo();
  RequestRewardVideo();
}

void AdsController::RequestBanner() {
  if (isAdsPurchased_) return;
  banner = std::make_unique<Api::BannerAd>(AdPosition::Bottom);
  banner->LoadAd();
}

void AdsController::RequestInterstitial() {
  if (isAdsPurchased_) return;
  interstitial = std::make_unique<Api::InterstitialAd>();
  interstitial->OnAdOpened.Add({this, [this](auto&) { OnInterstitialAdOpened(); }});
  interstitial->OnAdClosed.Add({this, [this](auto&) {
                                  Log::Info("HandleInterstitialClosed event received");
                                  onInterstitialAdClosed_();
                                  OnInterstitialAdClosed();
                                }});
  interstitial->OnAdClicked.Add({this, [this](auto&) {
                                   Log::Info("HandleInterstitialClicked event received");
                                   onInterstitialAdClicked_();
                                   OnInterstitialAdClicked();
                                 }});
  interstitial->LoadAd();
}

void AdsController::RequestFullScreen() {
  if (isAdsPurchased_) return;
  fullscreen = std::make_unique<Api::FullScreenAd>();
  fullscreen->OnAdOpened.Add({this, [this](auto&) { OnFullScreenAdOpened(); }});
  fullscreen->OnAdClosed.Add({this, [this](auto&) {
                                Log::Info("HandleFullScreenClosed event received");
                                onFullScreenAdClosed_();
                                OnFullScreenAdClosed();
                              }});
  fullscreen->LoadAd();
}

void AdsController::InitRewardedVideo() {
  rewardVideo = std::make_unique<Api::RewardVideoAd>();
  rewardVideo->OnAdLoaded.Add({this, &AdsController::HandleRewardVideoLoaded});
  rewardVideo->OnAdFailed.Add({this, &AdsController::HandleRewardVideoFailed});
  rewardVideo->OnAdOpened.Add({this, &AdsController::HandleRewardVideoOpened});
  rewardVideo->OnAdStarted.Add({this, &AdsController::HandleRewardVideoStarted});
  rewardVideo->OnAdRewarded.Add({this, &AdsController::HandleRewardVideoRewarded});
  rewardVideo->OnAdClosed.Add({this, &AdsController::HandleRewardVideoClosed});
  rewardVideo->OnAdLeavingApplication.Add({this, &AdsController::HandleRewardVideoLeftApplication});
}

void AdsController::RequestRewardVideo() {
  if (!isAdsPurchased_ && rewardVideo) rewardVideo->LoadAd();
}

Steps AdsController::After(float delay, void (AdsController::*request)()) {
  for (float waited = 0; waited < delay; waited += Clock::UnscaledFrameTime()) co_await NextFrame{};
  (this->*request)();
}

void AdsController::RemoveAds() {
  isAdsPurchased_ = true;
  Preferences::SetInt(noAdsKey, 1);
  HideBanner();
}

// Banners, floating advertisements and those that fill the screen.

void AdsController::ShowBanner() {
  if (isAdsPurchased_) return HideBanner();
  if (banner) banner->ShowAd();
}

void AdsController::ShowBanner(AdPosition position) {
  if (isAdsPurchased_) return HideBanner();
  if (banner) banner->ShowAd(position);
}

void AdsController::HideBanner() {
  if (banner) banner->HideAd();
}

void AdsController::ShowFloatAd(AdPosition position) {
  Api::SdkProxy::Instance().ShowFloatAd(position);
}

void AdsController::HideFloatAd() {
  Api::SdkProxy::Instance().HideFloatAd();
}

void AdsController::ShowInterstitial(Callback<> onClose, Callback<> onClick) {
  AdsController* ads = Instance();
  if (!ads || ads->isAdsPurchased_ || !ads->IsInterstitialLoaded()) return onClose();
  ads->onInterstitialAdClosed_ = std::move(onClose);
  ads->onInterstitialAdClicked_ = std::move(onClick);
  ads->interstitial->ShowAd();
}

void AdsController::ShowFullScreen(Callback<> onClose) {
  AdsController* ads = Instance();
  if (!ads || ads->isAdsPurchased_ || !ads->IsFullScreenLoaded()) return onClose();
  ads->onFullScreenAdClosed_ = std::move(onClose);
  ads->fullscreen->ShowAd();
}

// Rewarded videos.

bool AdsController::IsRewardVideoLoaded() {
  AdsController* ads = Instance();
  return ads && (SdkProxyController::IsDemoAd() || (ads->rewardVideo && ads->rewardVideo->IsLoaded()));
}

void AdsController::ShowRewardVideo(onReward cbreward, onFail onfail) {
  AdsController* ads = Instance();
  if (ads && ads->IsVideoInFront()) return;
  if (IsRewardVideoLoaded()) return ads->Show(std::move(cbreward), std::move(onfail));
  ShowRewardVideoNotReadyToast();
  Log::Info("Reward video ad is not ready yet");
  onfail({.Code = NotReady});
}

void AdsController::ShowRewardVideo(onReward cbreward, const Answer<bool>& paid) {
  Callback<bool> answer = paid;
  ShowRewardVideo(
      [cbreward, answer](int value) {
        cbreward(value);
        answer(true);
      },
      [answer](const FailedEventArgs&) { answer(false); });
}

// Also true if a video is about to open, or has just closed and may still pay.
bool AdsController::IsVideoInFront() const {
  if (!video_ || video_->over) return false;
  return !video_->opened || video_->closed || Clock::RealTime() - video_->openedAt < doubleTap;
}

void AdsController::Show(onReward cbreward, onFail onfail) {
  if (video_) Fail(*video_, {.Code = NothingEarned});
  unpaid_ = video_ && !video_->paid ? video_ : nullptr;
  video_ = std::make_shared<Video>(Video{std::move(cbreward), std::move(onfail)});
  if (SdkProxyController::IsDemoAd()) return Run(Simulate(video_));
  Run(Watch(video_));
  rewardVideo->ShowAd();
}

Steps AdsController::Simulate(VideoPtr video) {
  co_await RealSeconds{0.1f};
  Earn(*video);
  co_await RealSeconds{0.5f};
  OnRewardVideoAdClosed();
}

// Reports a failure if the video doesn't open, or if it closes without a reward, so that the caller never
// waits forever.
Steps AdsController::Watch(VideoPtr video) {
  double lastMoment = Clock::RealTime() + timeToOpen;
  while (!video->opened && Clock::RealTime() < lastMoment) co_await NextFrame{};
  while (video->opened && !video->closed && Clock::RealTime() - video->openedAt < timeToClose)
    co_await NextFrame{};
  if (video->closed) co_await RealSeconds{timeFromCloseToReward};
  Fail(*video, {.Code = NothingEarned});
}

void AdsController::Fail(Video& video, const FailedEventArgs& args) {
  if (!std::exchange(video.over, true)) video.fail(args);
}

void AdsController::Earn(Video& video) {
  if (std::exchange(video.paid, true)) return;
  video.over = true;
  if (video.reward == onReward()) return ShowRewardVideoRewardedToast();
  video.reward(0);
}

Steps AdsController::EarnAtEndOfFrame(VideoPtr video) {
  co_await EndOfFrame{};
  Earn(*video);
}

void AdsController::HandleRewardVideoLoaded(Api::RewardVideoAd&) {
  Log::Info("HandleRewardVideoLoaded event received");
}

void AdsController::HandleRewardVideoFailed(Api::RewardVideoAd&, const FailedEventArgs& args) {
  Log::Info("HandleRewardVideoFailed event received with message: ", args.Message);
  if (video_) Fail(*video_, args);
}

void AdsController::HandleRewardVideoOpened(Api::RewardVideoAd&) {
  Log::Info("HandleRewardVideoOpened event received");
  if (video_ && !std::exchange(video_->opened, true)) video_->openedAt = Clock::RealTime();
  unpaid_ = nullptr;
  OnRewardVideoAdOpened();
}

void AdsController::HandleRewardVideoStarted(Api::RewardVideoAd&) {
  Log::Info("HandleRewardVideoStarted event received");
}

void AdsController::HandleRewardVideoRewarded(Api::RewardVideoAd&, const Reward& reward) {
  Log::Info("HandleRewardVideoRewarded event received for ", reward.Amount, " ", reward.Type);
  if (VideoPtr earner = unpaid_ ? unpaid_ : video_) Run(EarnAtEndOfFrame(earner));
}

void AdsController::HandleRewardVideoClosed(Api::RewardVideoAd&) {
  Log::Info("HandleRewardVideoClosed event received");
  if (video_ && video_->opened) video_->closed = true;  // otherwise the one before has closed
  OnRewardVideoAdClosed();
}

void AdsController::HandleRewardVideoLeftApplication(Api::RewardVideoAd&) {
  Log::Info("HandleRewardVideoLeftApplication event received");
}

// Messages to the player. They are in the device's language, like the publisher's own screens.

bool AdsController::IsChinese() {
  return Localization::SystemLanguage() == "zh";
}

void AdsController::ShowRewardVideoNotReadyToast() {
  Toast::ShowMessage(IsChinese() ? "广告暂未准备好" : "Reward video ad is not ready yet");
}

void AdsController::ShowRewardVideoRewardedToast() {
  Toast::ShowMessage(IsChinese() ? "恭喜获得奖励" : "Rewarded");
}

}  // namespace Orvane::Utils
