#include "game/spare/GameConfig.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace Orvane::Utils {

void GameConfig::OnStarted() {
  OrvaneClientFactory::WhenThere({this, &GameConfig::Begin});
}

void GameConfig::Begin() {
  Run(ReadSoon());
}

Steps GameConfig::ReadSoon() {
  co_await Seconds{0.1f};
  OnGetConfig(SdkProxyController::GetConfig());
}

void GameConfig::OnInitSuccess(SdkProxyController& sender) {
  OnGetConfig(SdkProxyController::GetConfig());
  sender.OnInitSuccess.Remove({this, &GameConfig::OnInitSuccess});
}

void GameConfig::OnGetConfig(const std::string& config) {
  if (config.empty()) return;
  try {
    const Json members = ParseJson(config);
    auto read = [&](const char* name, int otherwise) { return members.value(name, otherwise); };
    BONUS = read("bonus", BONUS) > 0;
    PACK = read("pack", PACK);
    BANNER = read("banner", BANNER) > 0;
    No_Ads = read("no_ads", No_Ads) > 0;
    Show_Ad = read("show_ad", Show_Ad) > 0;
  } catch (const std::exception& mistake) {
    Log::Error("the publisher's configuration can't be read: ", mistake.what());
  }
}

}  // namespace Orvane::Utils
