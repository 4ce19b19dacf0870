// Connects the four kinds of advertisements to the publisher's Java. Each client receives only its own
// events.
#pragma once

#include "game/sdk/api/Clients.h"
#include "game/sdk/bridge/JavaSdk.h"

namespace Orvane::Android {

// Base of all kinds. The names of the Java methods differ only by the kind.
template <class Client>
class AdClient : public Client {
 public:
  using Client::ShowAd;  // a banner has a second one

  void LoadAd() override { sdk_.Call("load" + kind_, sdk_.activity, listener_); }
  bool IsLoaded() override { return sdk_.Call("is" + kind_ + "Loaded", sdk_.activity).template As<bool>(); }
  void ShowAd() override { sdk_.Call("show" + kind_, sdk_.activity); }

 protected:
  const std::string kind_;
  const JavaSdk sdk_;

  AdClient(Java& java, std::string kind);

  void DestroyAd() { sdk_.Call("destroy" + kind_, sdk_.activity); }

 private:
  const std::shared_ptr<AdClient*> self_ = std::make_shared<AdClient*>(this);  // Java may keep the listener

 protected:
  const JavaObject listener_;

 private:
  void Hear(const std::string& what, const JavaValues& told);
};

class BannerAdClient : public AdClient<Common::IBannerAdClient> {
 public:
  explicit BannerAdClient(Java& java) : AdClient(java, "BannerAd") {}

  void Create(Api::AdPosition position, const std::string& /*adUnitId*/) override { position_ = position; }
  void LoadAd() override;
  using AdClient::ShowAd;
  void ShowAd(Api::AdPosition position) override;  // only this time
  void HideAd() override;
  void Destroy() override { DestroyAd(); }

 private:
  Api::AdPosition position_ = Api::AdPosition::NONE;

  JavaValue PlaceOf(Api::AdPosition position) const;
};

class InterstitialAdClient : public AdClient<Common::IInterstitialAdClient> {
 public:
  explicit InterstitialAdClient(Java& java) : AdClient(java, "InterstitialAd") {}

  void Destroy() override { DestroyAd(); }
};

class FullScreenAdClient : public AdClient<Common::IFullScreenAdClient> {
 public:
  explicit FullScreenAdClient(Java& java) : AdClient(java, "FullScreenAd") {}

  void Destroy() override { DestroyAd(); }
};

class RewardVideoAdClient : public AdClient<Common::IRewardVideoAdClient> {
 public:
  explicit RewardVideoAdClient(Java& java) : AdClient(java, "RewardVideoAd") {}

  void Destroy() { DestroyAd(); }
};

}  // namespace Orvane::Android
