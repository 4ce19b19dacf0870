#include "game/sdk/Sdk.h"

#include "game/core/ConfigBase.h"
#include "game/core/Spare.h"
#include "game/sdk/AdsController.h"
#include "game/sdk/AndroidBackButtonHandler.h"
#include "game/sdk/CADPA.h"
#include "game/sdk/GameConfig.h"
#include "game/sdk/PlayFabManager.h"
#include "game/sdk/SdkProxyController.h"
#include "game/sdk/TimeInfo.h"

void Orvane::Utils::RegisterSdk() {
  Register<AdsController>();
  Register<CADPA>();
  Register<SdkProxyController>();

  RegisterSpare<AndroidBackButtonHandler>();
  RegisterSpare<GameConfig>();
  RegisterSpare<PlayFabManager>();
  RegisterSpare<TimeInfo>();

  ConfigBase::LetAskPublisher(SdkProxyController::GetAppInfo);
}
