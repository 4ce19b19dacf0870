#include "game/sdk/bridge/JavaClientFactory.h"

#include "engine/base/Json.h"
#include "game/sdk/bridge/AdClients.h"
#include "game/sdk/bridge/SdkProxyClient.h"

namespace Orvane::Android {
namespace {

JavaValue ToJava(const Json& value) {
  switch (value.type()) {
    case Json::value_t::boolean:
      return value.get<bool>();
    case Json::value_t::number_integer:
    case Json::value_t::number_unsigned:
      return value.get<int>();
    case Json::value_t::number_float:
      return value.get<float>();
    case Json::value_t::string:
      return value.get<std::string>();
    case Json::value_t::null:
      return {};
    default:
      return value.dump();
  }
}

}  // namespace

std::unique_ptr<Common::ISdkProxyClient> JavaClientFactory::SdkProxy() {
  return std::make_unique<SdkProxyClient>(java_);
}
std::unique_ptr<Common::IBannerAdClient> JavaClientFactory::BannerAd() {
  return std::make_unique<BannerAdClient>(java_);
}
std::unique_ptr<Common::IFullScreenAdClient> JavaClientFactory::FullScreenAd() {
  return std::make_unique<FullScreenAdClient>(java_);
}
std::unique_ptr<Common::IInterstitialAdClient> JavaClientFactory::InterstitialAd() {
  return std::make_unique<InterstitialAdClient>(java_);
}
std::unique_ptr<Common::IRewardVideoAdClient> JavaClientFactory::RewardVideoAd() {
  return std::make_unique<RewardVideoAdClient>(java_);
}

void JavaClientFactory::CallActivity(const std::string& method, const std::vector<Json>& args) {
  JavaValues arguments;
  for (const Json& argument : args) arguments.push_back(ToJava(argument));
  java_.Call(CurrentActivity(java_), method, arguments);
}

}  // namespace Orvane::Android
