// The decorating inventory: the document "inventory.bytes".
#pragma once

#include "game/models/Record.h"
#include "game/models/heritage/CollectableItemsModel.h"

namespace ProtoModels {

struct DecoratingRoom final {
  Text name;
  List<CollectableItemsModel::VarietyItem> items;

  FIELD_NUMBERS((1, name), (2, items))
};

struct DecoratingRooms final {
  List<DecoratingRoom> rooms;

  FIELD_NUMBERS((1, rooms))
};

}  // namespace ProtoModels
