#include "game/spare/SpareParts.h"

#include "game/spare/AnalyticsState.h"
#include "game/spare/AndroidBackButtonHandler.h"
#include "game/spare/ArtData.h"
#include "game/spare/BoardCovers.h"
#include "game/spare/BubbleImage.h"
#include "game/spare/CameraLookAt.h"
#include "game/spare/ChipFeatherBehaviour.h"
#include "game/spare/ConveyorBeltSegment.h"
#include "game/spare/CurrencyPurchaseCurrencyPrefab.h"
#include "game/spare/CurrencyPurchaseDialogColumn.h"
#include "game/spare/DistortedImage.h"
#include "game/spare/DistortedSprite.h"
#include "game/spare/FPSDisplay.h"
#include "game/spare/GameConfig.h"
#include "game/spare/GeometryConnector.h"
#include "game/spare/GeometryConnectorSettings.h"
#include "game/spare/InventoryDB.h"
#include "game/spare/LightingSwitcher.h"
#include "game/spare/LoadingPanel.h"
#include "game/spare/Marks.h"
#include "game/spare/MeshRendererDemo.h"
#include "game/spare/MessageDialog.h"
#include "game/spare/MoneyPickupAnimation.h"
#include "game/spare/NetBehaviour.h"
#include "game/spare/PlayButton.h"
#include "game/spare/PlayFabManager.h"
#include "game/spare/QvServerMessages.h"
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
#include "game/spare/WinScreenAnimation.h"

void RegisterSpareParts() {
  Register<Analytics::Analytics>();
  Register<Orvane::Utils::AndroidBackButtonHandler>();
  Register<BubbleImage>();
  Register<QvMatch3::BubblesBoxFloorRenderer>();
  Register<BuyButton>();
  Register<BuyMenuPanel>();
  Register<CameraLookAt>();
  Register<QvMatch3::ChipFeatherBehaviour>();
  Register<QvMatch3::ChocolateBorderRenderer>();
  Register<QvMatch3::ColorSlotsBorderRenderer>();
  Register<QvMatch3::ConveyorBeltSegment>();
  Register<CurrencyPurchaseButton>();
  Register<CurrencyPurchaseCurrencyPrefab>();
  Register<CurrencyPurchaseDialogColumn>();
  Register<CurrencyPurchaseLayer>();
  Register<CurrencyPurchaseTab>();
  Register<CubemapExplorer>();
  Register<DistortedImage>();
  Register<DistortedSprite>();
  Register<FPSDisplay>();
  Register<Orvane::Utils::GameConfig>();
  Register<GeometryConnector>();
  Register<GeometryConnectorSettings>();
  Register<IBLDescription>();
  Register<InventoryDB>();
  Register<LightingSwitcher>();
  Register<LoadingPanel>();
  Register<QvMatch3::MeshRendererDemo>();
  Register<MessageDialog>();
  Register<MoneyPickupAnimation>();
  Register<MoneyPickupAnimationMoney>();
  Register<QvMatch3::NetBehaviour>();
  Register<PlayButton>();
  Register<PlayerPositionRequestTest>();
  Register<Orvane::Utils::PlayFabManager>();
  Register<QvMatch3::PointsDisplayBehaviour>();
  Register<PurchaseLayer>();
  Register<QvLeaderboardsPopulation>();
  Register<QvMessageConfig>();
  Register<QvMessageHandlerConfig>();
  Register<QvSetSortingLayer>();
  Register<RandomRotateOnEnable>();
  Register<ReplaceTexturesHelper>();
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
  Register<WinScreenAnimation>();
}
