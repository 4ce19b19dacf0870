#include "game/economy/PlayerInventory.h"

#include <algorithm>

#include "game/core/Ticks.h"
#include "game/economy/TimedItem.h"
#include "game/persistence/SavedTogether.h"

PlayerInventory::Id::Id(QvMatch3::BoosterType type) : name(Concat("boost_", type)) {}
PlayerInventory::Id::Id(QvMatch3::PowerupType type) : name(Concat("pwup_", type)) {}

void PlayerInventory::SetOwned(const Id& id, int64_t ownedNumber) {
  owned.GetOrCreateItemWithName(id.name).count = std::max<int64_t>(ownedNumber, 0);
  owned.Save();
}

void PlayerInventory::SetUsedCount(const Id& id, int64_t count) {
  owned.GetOrCreateUsedItemWithName(id.name).count = count;
  owned.Save();
}

void PlayerInventory::Add(const Id& id, int amount) {
  owned.GetOrCreateItemWithName(id.name).count += amount;
  owned.Save();
}

void PlayerInventory::BuyItem(Item item, bool canStockpile) {
  owned.AddToOwned(std::string(ToText(item)), canStockpile);
}

void PlayerInventory::BuyTimedItem(Item item, int64_t duration) {
  if (duration <= 0) return;  // an entry without a duration never runs out
  std::string name(ToText(item));
  const int64_t left = std::max<int64_t>(ActiveTimespanLeft(owned.GetItemWithName(name)), 0);

  SavedTogether once;  // saves a new entry together with its duration
  if (!owned.isOwned(name)) BuyItem(item, false);
  auto& entry = *owned.GetItemWithName(name);
  entry.purchaseTime = entry.lastCheckTime = Clock::LocalTicks();
  entry.totalDuration = entry.timeLeft = left + duration;
  owned.Save();
}
