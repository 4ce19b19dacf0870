// Gives each API object its client. This one has none to give but those that never answer, and a machine
// without a publisher keeps it for good. Whoever brings a publisher puts another one in its place.
//
// A publisher takes a moment to start, and the game doesn't wait: who asks too early hears what holds without
// one.
#pragma once

#include <memory>

#include "engine/base/Fields.h"
#include "game/sdk/api/Clients.h"

namespace Orvane {

class OrvaneClientFactory {
 public:
  static OrvaneClientFactory& Instance();

  static void Use(std::shared_ptr<OrvaneClientFactory> factory);  // at most once in a program
  static void WhenThere(Callback<> begin);  // calls it at once, or when there is a publisher; maybe never
  static bool IsThere();

  // Where there will be none: a sentence that tells the player why. Empty while there is one, or may be.
  static void GiveUp(std::string why);
  static std::string WhyMissing();

  virtual ~OrvaneClientFactory() = default;

  // Each call makes a new one.
  virtual std::unique_ptr<Common::ISdkProxyClient> SdkProxy();
  virtual std::unique_ptr<Common::IBannerAdClient> BannerAd();
  virtual std::unique_ptr<Common::IFullScreenAdClient> FullScreenAd();
  virtual std::unique_ptr<Common::IInterstitialAdClient> InterstitialAd();
  virtual std::unique_ptr<Common::IRewardVideoAdClient> RewardVideoAd();

  // Calls a method of the activity that the game runs in, where there is one. May throw what went wrong.
  virtual void CallActivity(const std::string& /*method*/, const std::vector<Json>& /*args*/) {}
};

}  // namespace Orvane
