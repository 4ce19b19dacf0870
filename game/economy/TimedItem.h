// An item that the player owns for a while, such as an hour of unlimited lives.
#pragma once

#include "game/models/OwnedItemsDAO.h"

// Ticks; negative when there is no item, or it has run out. A clock that was put back adds nothing.
int64_t ActiveTimespanLeft(const ProtoModels::OwnedItemDAO* item);

bool IsActive(const ProtoModels::OwnedItemDAO& item);  // one without a duration never runs out
