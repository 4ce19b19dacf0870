// The player's possessions apart from money and lives: boosters, powerups, and a few named items, some of
// which expire. Each change is saved immediately, in "playerInventory.bytes".
#pragma once

#include <string>

#include "game/core/Singletons.h"
#include "game/economy/OwnedItems.h"
#include "game/match3/kinds/PowerupType.h"
#include "game/match3/stages/BoosterConfig.h"

class PlayerInventory : public Singleton<PlayerInventory> {
 public:
  enum class Item : int32_t {
    EasyModeItem,
    MediumModeItem,
    HardModeItem,
    NoAds,
    Trainer,
    FreeEnergy,        // permanently unlimited lives
    FreeEnergyLimited  // unlimited lives for a limited time
  };

  // The entry's name of a booster or powerup: "boost_BombBooster", "pwup_Hammer".
  struct Id {
    std::string name;

    Id(QvMatch3::BoosterType type);
    Id(QvMatch3::PowerupType type);
  };

  OwnedItems owned{"playerInventory.bytes"};

  int64_t OwnedCount(const Id& id) { return owned.GetOrCreateItemWithName(id.name).count; }
  int64_t UsedCount(const Id& id) { return owned.GetOrCreateUsedItemWithName(id.name).count; }
  void SetOwned(const Id& id, int64_t ownedNumber);  // never below 0
  void SetUsedCount(const Id& id, int64_t count);
  void Add(const Id& id, int amount);

  bool IsOwned(const std::string& name) const { return owned.isOwned(name); }
  void BuyItem(Item item, bool canStockpile);

  // Adds duration, in ticks, to the time that is left, so that no bought or given time is lost.
  void BuyTimedItem(Item item, int64_t duration);
};
