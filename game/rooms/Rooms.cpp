#include "game/rooms/Rooms.h"

#include "game/rooms/DecorateRoomScreen.h"
#include "game/rooms/DecoratingSceneConfig.h"
#include "game/rooms/ItemSelectionButton.h"
#include "game/rooms/RoomAhead.h"
#include "game/rooms/RoomsStats.h"
#include "game/rooms/ScrollableSelectRoomScreen.h"
#include "game/rooms/SelectRoomScreen.h"

void RegisterRooms() {
  Register<ConfirmPurchasePanel>();
  Register<DecorateRoomSceneVisualItem>();
  Register<DecorateRoomScreen>();
  Register<DecoratingScene>();
  Register<DecoratingSceneConfig>();
  Register<GroupFooter>();
  Register<ItemSelectionButton>();
  Register<RoomAhead>();
  Register<RoomsDB>();
  Register<RoomsStats>();
  Register<SceneObjectsDB>();
  Register<ScrollableSelectRoomScreen>();
  Register<SelectRoomScreen>();
  Register<SelectRoomScreenButton>();
  Register<StarConsumeAnimation>();
  Register<Thread>();
  Register<VariationButton>();
  Register<VariationPanel>();
  Register<VisualObjectBehaviour>();
  Register<VisualObjectParticles>();
  Register<VisualObjectVariation>();
  Register<VisualSprite>();
}
