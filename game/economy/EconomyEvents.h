// What analytics hears of purchases for money, and of lives for coins.
#pragma once

#include "game/core/EventBase.h"
#include "game/economy/InAppBackend.h"
#include "game/economy/PriceTables.h"

namespace Analytics {

struct IAPEvent final : EventBase {  // bought and credited
  InAppBackend::PurchaseEventArguments purchaseArguments;
  const OffersDB::ProductDefinition* inAppObject = nullptr;
  std::string purchaseToken;
};

struct LivesRefillBoughtEvent final : EventBase {
  int livesBeforeRefill = 0, livesAfterRefill = 0;
  LivesPriceConfig::PriceConfig config;
};

}  // namespace Analytics
