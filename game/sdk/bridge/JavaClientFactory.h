// Creates clients that call the publisher's Java.
#pragma once

#include "engine/java/Java.h"
#include "game/sdk/api/OrvaneClientFactory.h"

namespace Orvane::Android {

class JavaClientFactory : public OrvaneClientFactory {
 public:
  explicit JavaClientFactory(Java& java) : java_(java) {}

  std::unique_ptr<Common::ISdkProxyClient> SdkProxy() override;
  std::unique_ptr<Common::IBannerAdClient> BannerAd() override;
  std::unique_ptr<Common::IFullScreenAdClient> FullScreenAd() override;
  std::unique_ptr<Common::IInterstitialAdClient> InterstitialAd() override;
  std::unique_ptr<Common::IRewardVideoAdClient> RewardVideoAd() override;

  void CallActivity(const std::string& method, const std::vector<Json>& args) override;

 private:
  Java& java_;
};

}  // namespace Orvane::Android
