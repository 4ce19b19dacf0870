#include "game/spare/SpareParts.h"

#include "game/spare/AndroidBackButtonHandler.h"
#include "game/spare/BoardCovers.h"
#include "game/spare/BubbleImage.h"
#include "game/spare/CameraLookAt.h"
#include "game/spare/DistortedImage.h"
#include "game/spare/DistortedSprite.h"
#include "game/spare/FPSDisplay.h"
#include "game/spare/GameConfig.h"
#include "game/spare/GeometryConnector.h"
#include "game/spare/GeometryConnectorSettings.h"
#include "game/spare/LightingSwitcher.h"
#include "game/spare/LoadingPanel.h"
#include "game/spare/MeshRendererDemo.h"
#include "game/spare/MessageDialog.h"
#include "game/spare/MoneyPickupAnimation.h"
#include "game/spare/PlayButton.h"
#include "game/spare/PlayFabManager.h"
#include "game/spare/QvSetSortingLayer.h"
#include "game/spare/ResizeSpriteToFitScreen.h"
#include "game/spare/RocketDemo.h"
#include "game/spare/RoomsStats.h"
#include "game/spare/Rotating.h"
#include "game/spare/ScreenMessage.h"
#include "game/spare/SelectRoomScreen.h"
#include "game/spare/ServerTools.h"
#include "game/spare/SlotColorSlateBehaviour.h"
#include "game/spare/SoundPlayer.h"
#include "game/spare/SpriteGroup.h"
#include "game/spare/TestObjectActivator.h"
#include "game/spare/TiledSpriteRenderer.h"
#include "game/spare/TilesRenderer.h"
#include "game/spare/TimeInfo.h"
#include "game/spare/TriggerAnimationEvery.h"

void RegisterSpareParts() {
  Register<Orvane::Utils::AndroidBackButtonHandler>();
  Register<BubbleImage>();
  Register<QvMatch3::BubblesBoxFloorRenderer>();
  Register<CameraLookAt>();
  Register<QvMatch3::ChocolateBorderRenderer>();
  Register<QvMatch3::ColorSlotsBorderRenderer>();
  Register<DistortedImage>();
  Register<DistortedSprite>();
  Register<FPSDisplay>();
  Register<Orvane::Utils::GameConfig>();
  Register<GeometryConnector>();
  Register<GeometryConnectorSettings>();
  Register<LightingSwitcher>();
  Register<LoadingPanel>();
  Register<QvMatch3::MeshRendererDemo>();
  Register<MessageDialog>();
  Register<MoneyPickupAnimation>();
  Register<MoneyPickupAnimationMoney>();
  Register<PlayButton>();
  Register<Orvane::Utils::PlayFabManager>();
  Register<PlayerPositionRequestTest>();
  Register<QvLeaderboardsPopulation>();
  Register<QvSetSortingLayer>();
  Register<RandomRotateOnEnable>();
  Register<ResizeSpriteToFitScreen>();
  Register<RocketDemo>();
  Register<RoomsStats>();
  Register<RotateY>();
  Register<ScreenMessage>();
  Register<ScreenMessagePanel>();
  Register<SelectRoomScreen>();
  Register<SelectRoomScreenButton>();
  Register<QvMatch3::SlotColorSlateBehaviour>();
  Register<SoundPlayer>();
  Register<SpriteGroup>();
  Register<TestObjectActivator>();
  Register<QvMatch3::TiledSpriteRenderer>();
  Register<QvMatch3::TilesRenderer>();
  Register<Orvane::Utils::TimeInfo>();
  Register<TriggerAnimationEvery>();
}
