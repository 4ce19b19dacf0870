#include "game/rooms/character/Characters.h"

#include "game/rooms/character/CharacterShadow.h"
#include "game/rooms/character/RoomCharacterScene.h"

void RegisterRoomCharacters() {
  Register<CharacterShadow>();
  Register<CharacterVisualObjectBehaviour>();
  Register<DecoratingScene3DSetup>();
  Register<RoomCharacterScene>();
}
