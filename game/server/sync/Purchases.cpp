#include "game/server/sync/Purchases.h"

#include <algorithm>

#include "game/economy/InAppBackend.h"
#include "game/persistence/MinorNews.h"
#include "game/persistence/ProtoIO.h"
#include "game/persistence/SavedTogether.h"
#include "game/profile/QvPlayerSettings.h"

bool Purchases::CreditMissing(const List& purchases) {
  auto& player = *QvPlayerSettings::instance();
  const SavedTogether all;
  const MinorNews paid;
  bool wasAny = false;
  for (const auto& purchase : purchases) {
    const bool isListed = std::ranges::any_of(player.GetPurchases(), [&](const auto& known) {
      return known->productId == purchase->productId && known->timeUtc == purchase->timeUtc;
    });
    const auto* product = InAppBackend::FindInAppForId(purchase->productId.value_or(""));
    if (isListed || !product) continue;
    wasAny = true;
    Log::Info("credited again: ", purchase->productId.value_or(""));
    product->ConsumeAgain(purchase->coins);
    player.GetPurchases().Add(*purchase);
  }
  if (wasAny) player.Save();
  return wasAny;
}
