// Items that the player owns for a limited time, such as an hour of unlimited lives.
#pragma once

#include "game/models/OwnedItemsDAO.h"

// The time left, in ticks; negative if the item is null or has expired. Putting the clock back doesn't extend
// the time.
int64_t ActiveTimespanLeft(const ProtoModels::OwnedItemDAO* item);

bool IsActive(const ProtoModels::OwnedItemDAO& item);  // an item without a duration never expires
