// What the player has bought and chosen in rooms and cars: the document "r.bytes". A car is stored as a room,
// and its parts as visual objects. Records are found by name. If a name occurs twice, the first record
// counts.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct RoomDecoration final {
  struct VariantGroup final {
    Text name;
    int32_t selectedVariationIndex = 0;

    FIELD_NUMBERS((1, name), (2, selectedVariationIndex))
  };

  struct VisualObject final {
    Text name;
    bool isOwned = false;
    int32_t selectedVariationIndex = 0;

    FIELD_NUMBERS((1, name), (2, isOwned), (3, selectedVariationIndex))
  };

  struct Room final {
    Text name;
    bool isPassed = false;  // completed
    List<VisualObject> visualObjects;
    List<VariantGroup> variantGroups;  // cars only

    FIELD_NUMBERS((1, name), (2, isPassed), (3, visualObjects), (4, variantGroups))
  };

  List<Room> rooms;
  int32_t selectedRoomIndex = 0;  // among the playable rooms, or the cars

  FIELD_NUMBERS((1, rooms), (2, selectedRoomIndex))
};

}  // namespace ProtoModels
