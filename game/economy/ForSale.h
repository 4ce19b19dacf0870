// A type of booster or powerup as it is sold: a pack of several for coins.
#pragma once

#include <string>

#include "game/economy/PlayerInventory.h"
#include "game/profile/SingleCurrencyPrice.h"

template <class Type>
struct ForSale {
  Type type{};
  std::string name, description;  // text keys, without "BoosterName/", "PowerupDesc/" and so on
  int buyQuanitty = 3;
  SingleCurrencyPrice buyPrice;

  FIELDS(type, name, description, buyQuanitty, buyPrice)

  int64_t ownedCount() const { return PlayerInventory::instance()->OwnedCount(type); }
  int64_t usedCount() const { return PlayerInventory::instance()->UsedCount(type); }
  void SetOwnedCount(int64_t count) const { PlayerInventory::instance()->SetOwned(type, count); }
  void SetUsedCount(int64_t count) const { PlayerInventory::instance()->SetUsedCount(type, count); }
};

// The first item of that type; may be null.
template <class Type>
const ForSale<Type>* FindForSale(const std::vector<ForSale<Type>>& list, Type type) {
  for (auto& item : list) {
    if (item.type == type) return &item;
  }
  return nullptr;
}
