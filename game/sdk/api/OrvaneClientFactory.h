// Creates the client of each API object. This base class creates clients that never answer. It stays in use
// on a machine without a publisher; otherwise the publisher's factory replaces it.
//
// A publisher takes a moment to start, and the game doesn't wait for it. Earlier calls behave as if there is
// no publisher.
#pragma once

#include <memory>

#include "engine/base/Fields.h"
#include "game/sdk/api/Clients.h"

namespace Orvane {

class OrvaneClientFactory {
 public:
  static OrvaneClientFactory& Instance();

  static void Use(std::shared_ptr<OrvaneClientFactory> factory);  // at most once per program
  static void WhenThere(Callback<> begin);  // now, or once there is a publisher; maybe never
  static bool IsThere();

  // If there will be no publisher, GiveUp sets a sentence that tells the player why. WhyMissing is empty
  // while there is a publisher, or may still be one.
  static void GiveUp(std::string why);
  static std::string WhyMissing();

  virtual ~OrvaneClientFactory() = default;

  // Each call creates a new client.
  virtual std::unique_ptr<Common::ISdkProxyClient> SdkProxy();
  virtual std::unique_ptr<Common::IBannerAdClient> BannerAd();
  virtual std::unique_ptr<Common::IFullScreenAdClient> FullScreenAd();
  virtual std::unique_ptr<Common::IInterstitialAdClient> InterstitialAd();
  virtual std::unique_ptr<Common::IRewardVideoAdClient> RewardVideoAd();

  // Calls a method of the activity that the game runs in, if there is one. Throws an exception if the call
  // fails.
  virtual void CallActivity(const std::string& /*method*/, const std::vector<Json>& /*args*/) {}
};

}  // namespace Orvane
