#include "game/sdk/Sdk.h"

#include "game/core/ConfigBase.h"
#include "game/sdk/AdsController.h"
#include "game/sdk/AndroidBackButtonHandler.h"
#include "game/sdk/CADPA.h"
#include "game/sdk/GameConfig.h"
#include "game/sdk/PlayFabManager.h"
#include "game/sdk/SdkProxyController.h"
#include "game/sdk/TimeInfo.h"

void Orvane::Utils::RegisterSdk() {
  Register<AdsController>();
  Register<AndroidBackButtonHandler>();
  Register<CADPA>();
  Register<GameConfig>();
  Register<PlayFabManager>();
  Register<SdkProxyController>();
  Register<TimeInfo>();
  ConfigBase::LetAskPublisher(SdkProxyController::GetAppInfo);
}
