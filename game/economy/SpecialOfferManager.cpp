#include "game/economy/SpecialOfferManager.h"

#include <array>

#include "engine/store/Preferences.h"
#include "game/core/Ticks.h"

namespace {

constexpr const char* typeKey = "_special_offer_type";
constexpr const char* enabledKey = "_special_offer_enabled";
constexpr const char* endTimeKey = "_special_offer_end_time";
constexpr const char* gameLostKey = "_special_offer_game_lost";
constexpr const char* offer1PurchasedKey = "_special_offer1_purcharsed";
constexpr const char* offer2PurchasedKey = "_special_offer2_purcharsed";

constexpr std::array<const char*, 2> productIds{"special1", "special2"};  // by type
constexpr std::array<const char*, 2> mockProductIds{"starterpack", "veteranpack"};

constexpr int firstStage = 5;

int64_t GetTime(const std::string& key) {
  int64_t time = 0;
  const std::string stored = Preferences::GetText(key);
  std::from_chars(stored.data(), stored.data() + stored.size(), time);
  return time;
}

void SetTime(const std::string& key, int64_t time) {
  Preferences::SetText(key, ToText(time));
}

std::string TwoDigits(int64_t number) {
  return Concat(number < 10 ? "0" : "", number);
}

// Gift packs: the number bought per day, stored with the time of the day's first purchase.

using GiftPack = OffersDB::ProductDefinition::GiftPack;

std::string KeyOf(GiftPack pack) {
  if (pack == GiftPack::Booster) return "_buy_booster_gift";
  return pack == GiftPack::Coins ? "_buy_coins_gift" : "_buy_unlimite_life_gift";
}

int BoughtToday(GiftPack pack) {
  const std::string key = KeyOf(pack);
  return Ticks::IsToday(GetTime(key + "_time")) ? Preferences::GetInt(key) : 0;
}

void Count(GiftPack pack) {
  const std::string key = KeyOf(pack);
  const int before = BoughtToday(pack);
  if (before == 0) SetTime(key + "_time", Clock::LocalTicks());
  Preferences::SetInt(key, before + 1);
}

}  // namespace

// What is on sale.

int SpecialOfferManager::OfferType() const {
  return Preferences::GetInt(typeKey, 1);
}

std::string SpecialOfferManager::OfferProductId() const {
  return productIds[OfferType() == 1 ? 0 : 1];
}

std::string SpecialOfferManager::OfferMockProductId() const {
  return mockProductIds[OfferType() == 1 ? 0 : 1];
}

bool SpecialOfferManager::IsOffer1Purchased() const {
  return GetTime(offer1PurchasedKey) > 0;
}

bool SpecialOfferManager::IsOffer2Purchased() const {
  return GetTime(offer2PurchasedKey) > 0;
}

bool SpecialOfferManager::IsOfferEnabled() const {
  return Preferences::GetInt(enabledKey) > 0 && GetTime(endTimeKey) > Clock::LocalTicks();
}

std::string SpecialOfferManager::Timer() {
  const int64_t now = Clock::LocalTicks();
  if (GetTime(endTimeKey) <= now) {
    SetTime(endTimeKey, now + Ticks::perDay);
    Preferences::SetInt(enabledKey, 0);
    ChangeOfferType();
  }
  const int64_t seconds = (GetTime(endTimeKey) - now) / Ticks::perSecond;
  return Concat(TwoDigits(seconds / 3600 % 24), ":", TwoDigits(seconds / 60 % 60), ":",
                TwoDigits(seconds % 60));
}

// When it is on sale.

void SpecialOfferManager::EnableOffer() {
  if (IsOfferEnabled()) return;
  Preferences::SetInt(enabledKey, 1);
  SetTime(endTimeKey, Clock::LocalTicks() + Ticks::perDay);
  Preferences::Save();
}

void SpecialOfferManager::ChangeOfferType() {
  const int next = Preferences::GetInt(typeKey) + 1;
  Preferences::SetInt(typeKey, IsOffer1Purchased() ? 2 : next > 2 ? 1 : next);
  Preferences::Save();
}

void SpecialOfferManager::OnGameWin(int stageIndex) {
  Preferences::SetInt(gameLostKey, 0);
  Preferences::Save();
  if (stageIndex >= firstStage) EnableOffer();
}

void SpecialOfferManager::OnGameLost(int stageIndex) {
  if (stageIndex < firstStage) return;
  const int lost = Preferences::GetInt(gameLostKey) + 1;
  Preferences::SetInt(gameLostKey, lost);
  Preferences::Save();
  if (lost % 2 == 0) EnableOffer();
}

// What was bought.

void SpecialOfferManager::OnPurchased(const OffersDB::ProductDefinition& product) {
  if (product.giftPack != GiftPack::None) Count(product.giftPack);
  auto offer = std::ranges::find(productIds, product.productID);
  if (offer != productIds.end()) {
    const int type = static_cast<int>(offer - productIds.begin()) + 1;
    Preferences::SetInt(typeKey, type);
    SetTime(type == 1 ? offer1PurchasedKey : offer2PurchasedKey, Clock::LocalTicks());
    Preferences::SetInt(enabledKey, 0);
    ChangeOfferType();
  }
  Preferences::Save();
}

int SpecialOfferManager::GetBoosterGiftPurcharsed() const {
  return BoughtToday(GiftPack::Booster);
}

int SpecialOfferManager::GetCoinsGiftPurcharsed() const {
  return BoughtToday(GiftPack::Coins);
}

int SpecialOfferManager::GetUnlimitedLifeGiftPurcharsed() const {
  return BoughtToday(GiftPack::UnlimitedLife);
}
