// Switches from the publisher's configuration text.
#pragma once

#include "game/sdk/SdkProxyController.h"

namespace Orvane::Utils {

class GameConfig : public StaysAlone<GameConfig> {
 public:
  bool BONUS = false, BANNER = false, No_Ads = false, Show_Ad = false;
  int PACK = 70;

  void OnStarted() override;

  void OnGetConfig(const std::string& config);  // values it doesn't contain stay unchanged
  void OnInitSuccess(SdkProxyController& sender);

 private:
  void Begin();
  Steps ReadSoon();
};

}  // namespace Orvane::Utils
