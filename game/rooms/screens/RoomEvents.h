// The analytics events about things in a room.
#pragma once

#include "game/core/EventBase.h"
#include "game/rooms/scene/GraphicsSceneConfig.h"

class DecorateRoomScreen;

namespace Analytics {

struct RoomItemEvent : EventBase {
  DecorateRoomScreen* screen = nullptr;
  const GraphicsSceneConfig::VisualObject* visualObject = nullptr;
  const GraphicsSceneConfig::Variation* variation = nullptr;  // its current look; null if that is gone

  void SetItem(DecorateRoomScreen& where, GraphicsSceneConfig::VisualObject& what) {
    screen = &where;
    visualObject = &what;
    variation = what.ownedVariation();
  }
};

struct RoomItemBoughtEvent final : RoomItemEvent {
  SingleCurrencyPrice price;
  int numberOfItemsOwned = 0;  // in the room, with this one
};

struct RoomItemChangedEvent final : RoomItemEvent {};  // the player has chosen another look

}  // namespace Analytics
