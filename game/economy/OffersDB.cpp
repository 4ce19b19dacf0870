#include "game/economy/OffersDB.h"

#include <algorithm>

#include "engine/store/Preferences.h"
#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/Ticks.h"
#include "game/economy/PlayerInventory.h"
#include "game/profile/QvPlayerSettings.h"

namespace {

constexpr const char* firstPackKey = "_coins_pack_purchared";

}  // namespace

std::string OffersDB::OfferConfig::Amount() const {
  if (usePrice) return Concat(price.cost);
  if (useBoosterType) return QvFormat::Fill("x{0}", count);
  return QvFormat::Fill(Orvane::Utils::Localization::GetTranslation("{0}hr"), unlimitedLifeTM);
}

const OffersDB::ProductDefinition* OffersDB::GetProduct(const std::string& productId) const {
  auto found = std::ranges::find(products, productId, &ProductDefinition::productID);
  return found == products.end() ? nullptr : &*found;
}

bool OffersDB::IsFirstPackDoubled() {
  return Preferences::GetInt(firstPackKey) == 0;
}

SingleCurrencyPrice* OffersDB::ProductDefinition::FindMoney() {
  const auto line = std::ranges::find(offer.config, true, &OfferConfig::usePrice);
  return line == offer.config.end() ? nullptr : &line->price;
}

int OffersDB::ProductDefinition::coins() const {
  ProductDefinition copy = *this;
  const auto* money = copy.FindMoney();
  return money && money->currency == CurrencyType::coins ? money->cost : 0;
}

OffersDB::ProductDefinition OffersDB::ProductDefinition::AsCredited() const {
  ProductDefinition credited = *this;
  auto* money = credited.FindMoney();
  if (money && !offer.isNamedOffer() && IsFirstPackDoubled()) money->cost *= 2;
  return credited;
}

void OffersDB::ProductDefinition::ConsumeProduct() const {
  ProductDefinition credited = AsCredited();
  if (!offer.isNamedOffer() && credited.FindMoney()) Preferences::SetInt(firstPackKey, 1);
  credited.Give();
}

void OffersDB::ProductDefinition::ConsumeAgain(int coins) const {
  ProductDefinition credited = *this;
  if (coins > 0 && this->coins() > 0) credited.FindMoney()->cost = coins;
  credited.Give();
}

void OffersDB::ProductDefinition::Give() const {
  for (const OfferConfig& line : offer.config) {
    if (line.usePrice) {
      QvPlayerSettings::instance()->walletManager().AddCurrency(line.price.currency, line.price.cost);
    } else if (line.useBoosterType) {
      PlayerInventory::instance()->Add(line.boosterType, line.count);
    } else if (line.unlimitedLifeTM > 0) {
      PlayerInventory::instance()->BuyTimedItem(PlayerInventory::Item::FreeEnergyLimited,
                                                line.unlimitedLifeTM * Ticks::perHour);
    }
  }
}
