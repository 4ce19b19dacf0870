#include "game/sdk/Sdk.h"

#include "game/core/ConfigBase.h"
#include "game/sdk/AdsController.h"
#include "game/sdk/CADPA.h"
#include "game/sdk/SdkProxyController.h"

void Orvane::Utils::RegisterSdk() {
  Register<AdsController>();
  Register<CADPA>();
  Register<SdkProxyController>();

  ConfigBase::LetAskPublisher(SdkProxyController::GetAppInfo);
}
