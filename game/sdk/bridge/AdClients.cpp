#include "game/sdk/bridge/AdClients.h"

#include "engine/base/Log.h"
#include "engine/store/Preferences.h"

namespace Orvane::Android {
namespace {

// All rewards have the amount of the very first one.
float RewardAmount(float told) {
  const char* key = "r_amount";
  const float none = -1;
  float first = Preferences::GetFloat(key, none);
  if (first != none) return first;
  Preferences::SetFloat(key, told);
  return told;
}

}  // namespace

template <class Client>
AdClient<Client>::AdClient(Java& java, std::string kind)
    : kind_(std::move(kind)),
      sdk_(java),
      listener_(
          java.Implement(sdkPackage + "OnAdListener",
                         [weak = std::weak_ptr(self_)](const std::string& what, const JavaValues& told) {
                           if (auto self = weak.lock()) (*self)->Hear(what, told);
                         })) {}

template <class Client>
void AdClient<Client>::Hear(const std::string& what, const JavaValues& told) {
  if (what == "onAdLoaded") return this->OnAdLoaded.Call(*this);
  if (what == "onAdFailed") return this->OnAdFailed.Call(*this, {.Message = told.at(0).As<std::string>()});
  if (what == "onAdOpened") return this->OnAdOpened.Call(*this);
  if (what == "onAdClosed") return this->OnAdClosed.Call(*this);
  if (what == "onAdLeftApplication") return this->OnAdLeavingApplication.Call(*this);
  if (what == "onAdOpening") {  // the player tapped on it
    if constexpr (requires { this->OnAdClicked; }) this->OnAdClicked.Call(*this);
    return;
  }
  if constexpr (requires { this->OnAdRewarded; }) {
    if (what == "onAdStarted") return this->OnAdStarted.Call(*this);
    if (what == "onAdCompleted") return this->OnAdCompleted.Call(*this);
    if (what == "onAdRewarded") {
      return this->OnAdRewarded.Call(
          *this, {.Type = told.at(0).As<std::string>(), .Amount = RewardAmount(told.at(1).As<float>())});
    }
  }
  Log::Warning(kind_, " has an unknown event: ", what);
}

template class AdClient<Common::IBannerAdClient>;
template class AdClient<Common::IInterstitialAdClient>;
template class AdClient<Common::IFullScreenAdClient>;
template class AdClient<Common::IRewardVideoAdClient>;

void BannerAdClient::LoadAd() {
  sdk_.Call("loadBannerAd", sdk_.activity, PlaceOf(position_), listener_);
}

void BannerAdClient::ShowAd(Api::AdPosition position) {
  sdk_.Call("showBannerAd", sdk_.activity, PlaceOf(position));
}

void BannerAdClient::HideAd() {
  sdk_.Call("hideBannerAd", sdk_.activity);
}

JavaValue BannerAdClient::PlaceOf(Api::AdPosition position) const {
  std::string name(position == Api::AdPosition::NONE ? "NONE" : ToText(position));
  std::ranges::transform(name, name.begin(), [](char letter) { return std::toupper(letter); });
  return sdk_.java.StaticField(sdkPackage + "AdPosition", name);
}

}  // namespace Orvane::Android
