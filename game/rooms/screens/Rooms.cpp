#include "game/rooms/screens/Rooms.h"

#include "game/rooms/character/CharacterShadow.h"
#include "game/rooms/character/RoomCharacterScene.h"
#include "game/rooms/scene/DecoratingSceneConfig.h"
#include "game/rooms/scene/RoomAhead.h"
#include "game/rooms/screens/DecorateRoomScreen.h"
#include "game/rooms/screens/GarageButton.h"
#include "game/rooms/screens/ItemSelectionButton.h"
#include "game/rooms/screens/ScrollableSelectRoomScreen.h"

void RegisterRooms() {
  Register<CharacterAnimationPlayer>();
  Register<CharacterAvatar>();
  Register<CharacterShadow>();
  Register<CharacterSpeachBubble>();
  Register<CharacterVisualObjectBehaviour>();
  Register<ConfirmPurchasePanel>();
  Register<DecorateRoomSceneVisualItem>();
  Register<DecorateRoomScreen>();
  Register<DecoratingScene>();
  Register<DecoratingScene3DSetup>();
  Register<DecoratingSceneConfig>();
  Register<GarageButton>();
  Register<GroupFooter>();
  Register<ItemSelectionButton>();
  Register<PriceIcon>();
  Register<RoomAhead>();
  Register<RoomCharacterScene>();
  Register<RoomCompany>();
  Register<RoomsDB>();
  Register<SceneObjectsDB>();
  Register<ScrollableSelectRoomScreen>();
  Register<StarConsumeAnimation>();
  Register<Thread>();
  Register<VariationButton>();
  Register<VariationPanel>();
  Register<VisualObjectBehaviour>();
  Register<VisualObjectParticles>();
  Register<VisualObjectVariation>();
  Register<VisualSprite>();
  Register<WideAspectBars>();
}
