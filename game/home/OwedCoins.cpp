#include "game/home/OwedCoins.h"

#include "game/economy/PlayerInventory.h"
#include "game/persistence/NoNews.h"
#include "game/persistence/SavedTogether.h"
#include "game/profile/QvPlayerSettings.h"

namespace {

const std::string note = "coins_owed";

OwnedItems& Owned() {
  return PlayerInventory::instance()->owned;
}

}  // namespace

void OwedCoins::Add(int count) {
  if (count == 0) return;
  Owned().GetOrCreateItemWithName(note).count += count;
  Owned().Save();
}

// Doesn't count as news for the cloud: owed or paid, the coins are the same. Each device that has the debt
// pays it into its own copy.
void OwedCoins::Pay() {
  auto* owed = Owned().GetItemWithName(note);
  if (!owed || owed->count <= 0) return;
  const SavedTogether paid;
  const NoNews owedBefore;
  const auto count = static_cast<int>(std::exchange(owed->count, 0));
  Owned().Save();
  QvPlayerSettings::instance()->walletManager().AddCurrency(CurrencyType::coins, count);
}
