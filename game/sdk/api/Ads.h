// The four kinds of advertisements. They don't load anything by themselves, and ask the client each time
// whether something is loaded.
#pragma once

#include "game/sdk/api/OrvaneClientFactory.h"

namespace Orvane::Api {

// Base of all kinds. Kind is the derived class, Client its interface.
template <class Kind, class Client>
class Ad {
 public:
  const std::string adUnitId;

  Event<Kind> OnAdLoaded, OnAdOpened, OnAdClosed, OnAdLeavingApplication;
  Event<Kind, FailedEventArgs> OnAdFailed;

  Ad(const Ad&) = delete;

  void LoadAd() { client_->LoadAd(); }
  bool IsLoaded() const { return client_->IsLoaded(); }
  void ShowAd() { client_->ShowAd(); }

 protected:
  std::unique_ptr<Client> client_;

  Ad(std::unique_ptr<Client> client, std::string adUnitId)
      : adUnitId(std::move(adUnitId)), client_(std::move(client)) {
    Kind& self = static_cast<Kind&>(*this);
    PassOn(client_->OnAdLoaded, OnAdLoaded, self);
    PassOn(client_->OnAdFailed, OnAdFailed, self);
    PassOn(client_->OnAdOpened, OnAdOpened, self);
    PassOn(client_->OnAdClosed, OnAdClosed, self);
    PassOn(client_->OnAdLeavingApplication, OnAdLeavingApplication, self);
  }
};

class BannerAd : public Ad<BannerAd, Common::IBannerAdClient> {
 public:
  const AdPosition position;

  explicit BannerAd(AdPosition position, const std::string& adUnitId = "");

  using Ad::ShowAd;
  void ShowAd(AdPosition at) { client_->ShowAd(at); }
  void HideAd() { client_->HideAd(); }
  void Destroy() { client_->Destroy(); }
};

class FullScreenAd : public Ad<FullScreenAd, Common::IFullScreenAdClient> {
 public:
  explicit FullScreenAd(const std::string& adUnitId = "");

  void Destroy() { client_->Destroy(); }
};

class InterstitialAd : public Ad<InterstitialAd, Common::IInterstitialAdClient> {
 public:
  Event<InterstitialAd> OnAdClicked;

  explicit InterstitialAd(const std::string& adUnitId = "");

  void Destroy() { client_->Destroy(); }
};

class RewardVideoAd : public Ad<RewardVideoAd, Common::IRewardVideoAdClient> {
 public:
  Event<RewardVideoAd> OnAdStarted, OnAdCompleted;
  Event<RewardVideoAd, Reward> OnAdRewarded;

  explicit RewardVideoAd(const std::string& adUnitId = "");

  static RewardVideoAd& Instance();  // a shared instance

  void SetUserId(const std::string& userId) { client_->SetUserId(userId); }
};

}  // namespace Orvane::Api
