#include "game/economy/OffersDB.h"

#include <algorithm>

#include "engine/store/Preferences.h"
#include "game/core/Ticks.h"
#include "game/economy/PlayerInventory.h"
#include "game/profile/QvPlayerSettings.h"

namespace {

constexpr const char* firstPackKey = "_coins_pack_purchared";

}  // namespace

const OffersDB::ProductDefinition* OffersDB::GetProduct(const std::string& productId) const {
  auto found = std::ranges::find(products, productId, &ProductDefinition::productID);
  return found == products.end() ? nullptr : &*found;
}

bool OffersDB::IsFirstPackDoubled() {
  return Preferences::GetInt(firstPackKey) == 0;
}

void OffersDB::ProductDefinition::ConsumeProduct() const {
  for (const OfferConfig& line : offer.config) {
    if (line.usePrice) {
      const bool isDoubled = !offer.isNamedOffer() && IsFirstPackDoubled();
      if (isDoubled) Preferences::SetInt(firstPackKey, 1);
      const int amount = line.price.cost * (isDoubled ? 2 : 1);
      QvPlayerSettings::instance()->walletManager().AddCurrency(line.price.currency, amount);
    } else if (line.useBoosterType) {
      PlayerInventory::instance()->Add(line.boosterType, line.count);
    } else if (line.unlimitedLifeTM > 0) {
      PlayerInventory::instance()->BuyTimedItem(PlayerInventory::Item::FreeEnergyLimited,
                                                line.unlimitedLifeTM * Ticks::perHour);
    }
  }
}
