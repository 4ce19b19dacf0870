// Boosters, powerups and timed items that the player owns, and how many were used: the document
// "playerInventory.bytes". Times are in ticks of 100 ns on the local clock.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct OwnedItemDAO final {
  Text name;                  // "boost_BombBooster", "pwup_Hammer", "FreeEnergyLimited" ...
  int64_t purchaseTime = 0;   // this and the next three: only for timed items
  int64_t lastCheckTime = 0;  // the time that timeLeft refers to
  int64_t timeLeft = 0;
  int64_t totalDuration = 0;
  int64_t count = 0;

  FIELD_NUMBERS((1, name), (2, purchaseTime), (3, lastCheckTime), (4, timeLeft), (5, totalDuration),
                (6, count))
};

// Has the same fields as an owned item, but uses only name and count.
struct UsedItemDAO final {
  Text name;
  int64_t purchaseTime = 0;
  int64_t lastCheckTime = 0;
  int64_t timeLeft = 0;
  int64_t totalDuration = 0;
  int64_t count = 0;

  FIELD_NUMBERS((1, name), (2, purchaseTime), (3, lastCheckTime), (4, timeLeft), (5, totalDuration),
                (6, count))
};

struct OwnedItemsDAO final {
  List<OwnedItemDAO> ownedItems;
  List<UsedItemDAO> usedItems;

  FIELD_NUMBERS((1, ownedItems), (2, usedItems))
};

}  // namespace ProtoModels
