#include "game/sdk/api/OrvaneClientFactory.h"

#include "engine/base/Static.h"

namespace Orvane {
namespace {

struct Shared {
  std::shared_ptr<OrvaneClientFactory> used;
  std::vector<Callback<>> waiting;
  std::string whyMissing;

  void NextProgram() {
    waiting.clear();
    whyMissing.clear();
  }
};
Static<Shared> shared;

}  // namespace

OrvaneClientFactory& OrvaneClientFactory::Instance() {
  static OrvaneClientFactory withoutPublisher;
  return shared->used ? *shared->used : withoutPublisher;
}

void OrvaneClientFactory::Use(std::shared_ptr<OrvaneClientFactory> factory) {
  shared->used = std::move(factory);
  for (auto& begin : std::exchange(shared->waiting, {})) begin();
}

void OrvaneClientFactory::WhenThere(Callback<> begin) {
  if (shared->used) return begin();
  shared->waiting.push_back(std::move(begin));
}

bool OrvaneClientFactory::IsThere() {
  return shared->used != nullptr;
}

void OrvaneClientFactory::GiveUp(std::string why) {
  shared->whyMissing = std::move(why);
}

std::string OrvaneClientFactory::WhyMissing() {
  return shared->whyMissing;
}

std::unique_ptr<Common::ISdkProxyClient> OrvaneClientFactory::SdkProxy() {
  return std::make_unique<Common::ISdkProxyClient>();
}
std::unique_ptr<Common::IBannerAdClient> OrvaneClientFactory::BannerAd() {
  return std::make_unique<Common::IBannerAdClient>();
}
std::unique_ptr<Common::IFullScreenAdClient> OrvaneClientFactory::FullScreenAd() {
  return std::make_unique<Common::IFullScreenAdClient>();
}
std::unique_ptr<Common::IInterstitialAdClient> OrvaneClientFactory::InterstitialAd() {
  return std::make_unique<Common::IInterstitialAdClient>();
}
std::unique_ptr<Common::IRewardVideoAdClient> OrvaneClientFactory::RewardVideoAd() {
  return std::make_unique<Common::IRewardVideoAdClient>();
}

}  // namespace Orvane
