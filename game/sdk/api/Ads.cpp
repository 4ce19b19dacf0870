#include "game/sdk/api/Ads.h"

#include "engine/base/Static.h"

namespace Orvane::Api {

BannerAd::BannerAd(AdPosition position, const std::string& adUnitId)
    : Ad(OrvaneClientFactory::Instance().BannerAd(), adUnitId), position(position) {
  client_->Create(position, adUnitId);
}

FullScreenAd::FullScreenAd(const std::string& adUnitId)
    : Ad(OrvaneClientFactory::Instance().FullScreenAd(), adUnitId) {
  client_->Create(adUnitId);
}

InterstitialAd::InterstitialAd(const std::string& adUnitId)
    : Ad(OrvaneClientFactory::Instance().InterstitialAd(), adUnitId) {
  client_->Create(adUnitId);
  PassOn(client_->OnAdClicked, OnAdClicked, *this);
}

RewardVideoAd::RewardVideoAd(const std::string& adUnitId)
    : Ad(OrvaneClientFactory::Instance().RewardVideoAd(), adUnitId) {
  client_->Create(adUnitId);
  PassOn(client_->OnAdStarted, OnAdStarted, *this);
  PassOn(client_->OnAdRewarded, OnAdRewarded, *this);
  PassOn(client_->OnAdCompleted, OnAdCompleted, *this);
}

RewardVideoAd& RewardVideoAd::Instance() {
  static Static<std::unique_ptr<RewardVideoAd>> instance;
  if (!*instance) *instance = std::make_unique<RewardVideoAd>();
  return **instance;
}

}  // namespace Orvane::Api
