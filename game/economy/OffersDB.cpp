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

OffersDB::ProductDefinition OffersDB::ProductDefinition::AsCredited() const {
  ProductDefinition credited = *this;
  auto coins = std::ranges::find(credited.offer.config, true, &OfferConfig::usePrice);
  const bool isPack = !offer.isNamedOffer() && coins != credited.offer.config.end();
  if (isPack && IsFirstPackDoubled()) coins->price.cost *= 2;
  return credited;
}

void OffersDB::ProductDefinition::ConsumeProduct() const {
  const std::vector<OfferConfig> lines = AsCredited().offer.config;
  for (const OfferConfig& line : lines) {
    if (line.usePrice) {
      if (!offer.isNamedOffer()) Preferences::SetInt(firstPackKey, 1);
      QvPlayerSettings::instance()->walletManager().AddCurrency(line.price.currency, line.price.cost);
    } else if (line.useBoosterType) {
      PlayerInventory::instance()->Add(line.boosterType, line.count);
    } else if (line.unlimitedLifeTM > 0) {
      PlayerInventory::instance()->BuyTimedItem(PlayerInventory::Item::FreeEnergyLimited,
                                                line.unlimitedLifeTM * Ticks::perHour);
    }
  }
}
