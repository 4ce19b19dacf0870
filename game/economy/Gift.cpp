#include "game/economy/Gift.h"

#include "game/core/Ticks.h"
#include "game/economy/PlayerInventory.h"
#include "game/persistence/SavedTogether.h"
#include "game/profile/QvPlayerSettings.h"

int64_t Gift::duration() const {
  return static_cast<int64_t>(double{hours} * Ticks::perHour);
}

void Gift::ConsumeGift() const {
  auto& wallet = QvPlayerSettings::instance()->walletManager();
  auto& inventory = *PlayerInventory::instance();
  switch (giftType) {
    case GiftType::Coins:
      return wallet.AddCurrency(CurrencyType::coins, amount);
    case GiftType::Powerup:
      return inventory.Add(powerupType, amount);
    case GiftType::Booster:
      return inventory.Add(boosterType, amount);
    case GiftType::Energy:
      return inventory.BuyTimedItem(PlayerInventory::Item::FreeEnergyLimited, duration());
    case GiftType::Stars:
      return wallet.AddCurrency(CurrencyType::diamonds, amount);
  }
}

void GiftsDefinition::ConsumeGift() const {
  SavedTogether all;
  for (const Gift& gift : gifts) gift.ConsumeGift();
}
