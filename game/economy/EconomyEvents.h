// Analytics events for purchases with money, and for lives bought with coins.
#pragma once

#include "game/core/EventBase.h"
#include "game/economy/InAppBackend.h"
#include "game/economy/PriceTables.h"

namespace Analytics {

struct IAPEvent final : EventBase {  // a purchase that was credited
  InAppBackend::PurchaseEventArguments purchaseArguments;
  const OffersDB::ProductDefinition* inAppObject = nullptr;
  std::string purchaseToken;
};

struct LivesRefillBoughtEvent final : EventBase {
  int livesBeforeRefill = 0, livesAfterRefill = 0;
  LivesPriceConfig::PriceConfig config;
};

}  // namespace Analytics
