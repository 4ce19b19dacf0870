#include "game/settings/ExchangeCode.h"

#include <algorithm>
#include <cctype>
#include <cstdlib>
#include <limits>

#include "engine/store/Preferences.h"
#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/Ticks.h"
#include "game/persistence/SavedTogether.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/shell/Toast.h"

using Orvane::Utils::Localization;
using Orvane::Utils::Toast;
using QvMatch3::BoosterType;
using QvMatch3::PowerupType;

namespace {

// Empty if the member is missing, null, an empty text or "false".
std::optional<int> AmountOf(const Json& award, const char* name, int64_t most) {
  const auto member = award.is_object() ? award.find(name) : award.end();
  if (member == award.end() || member->is_null()) return {};
  std::string text = member->is_string() ? member->get<std::string>() : member->dump();
  auto isSame = [](unsigned char a, char b) { return std::tolower(a) == b; };
  if (text.empty() || std::ranges::equal(text, std::string_view("false"), isSame)) return {};
  const double amount = std::strtod(text.c_str(), nullptr);
  return amount > 0 ? static_cast<int>(std::min(amount, static_cast<double>(most))) : 0;
}

// The text for players, such as "100 coins", "Bomb x3" or "Unlimited lives 01:30:00".
std::string NameOf(const Gift& gift) {
  switch (gift.giftType) {
    case GiftType::Booster:
      return Concat(Localization::GetTranslation(Concat("BoosterName/", gift.boosterType)), " x",
                    gift.amount);
    case GiftType::Powerup:
      return Concat(Localization::GetTranslation(Concat("PowerupName/", gift.powerupType)), " x",
                    gift.amount);
    case GiftType::Energy: {
      const int64_t rounded = gift.duration() + Ticks::perSecond / 2;  // hours is an inexact fraction
      return Concat(Localization::GetTranslation("Unlimited lives"), " ", QvFormat::FormatTimeSpan(rounded));
    }
    default:
      return Concat(gift.amount, Localization::GetTranslation("Coins"));
  }
}

// Notes that a code is used, and returns whether this is its first use. If the publisher's answer doesn't
// name the code, the publisher itself has to prevent a second use.
bool UseCode(const Json& award) {
  const auto code = award.find("code");
  if (code == award.end() || !code->is_string()) return true;
  const std::string key = Concat("used_code_", code->get<std::string>());
  if (Preferences::Has(key)) return false;
  Preferences::SetInt(key, 1);
  return true;
}

}  // namespace

GiftsDefinition ExchangeCode::ReadAward(const Json& award) {
  const std::pair<const char*, Gift> goods[] = {
      {"Goods1", Gift::CreateBooster(BoosterType::DiscoBooster, 0)},
      {"Goods2", Gift::CreateBooster(BoosterType::BombBooster, 0)},
      {"Goods3", Gift::CreateBooster(BoosterType::VerticalRocketBooster, 0)},
      {"Goods4", Gift::CreatePowerup(PowerupType::Hammer, 0)},
      {"Goods5", Gift::CreatePowerup(PowerupType::PowerHammer, 0)}};
  constexpr int most = std::numeric_limits<int>::max();

  GiftsDefinition gifts;
  const int64_t fullWallet =
      QvPlayerSettings::instance()->walletManager().MaxCurrencyCount(CurrencyType::coins);
  if (auto coins = AmountOf(award, "Coin", fullWallet)) gifts.Add(Gift::CreateCoins(*coins));
  for (auto [name, gift] : goods) {
    gift.amount = AmountOf(award, name, most).value_or(0);
    if (gift.amount > 0) gifts.Add(gift);
  }
  if (const int minutes = AmountOf(award, "Goods6", most).value_or(0)) {
    gifts.Add({.giftType = GiftType::Energy, .hours = static_cast<float>(minutes) / 60});
  }
  return gifts;
}

void ExchangeCode::OnSuccess(const Json& award) {
  if (!award.is_object()) return OnFailure({.Message = "The answer can't be read"});
  const GiftsDefinition gifts = ReadAward(award);
  {
    const SavedTogether used;
    if (!UseCode(award)) return OnFailure({.Message = "This code was used before"});
    gifts.ConsumeGift();
  }
  std::vector<std::string> names;
  for (const Gift& gift : gifts.gifts) names.push_back(NameOf(gift));
  Toast::ShowMessage(Concat(Localization::GetTranslation("Rewarded"), " ", QvFormat::Implode(names, " + ")),
                     true);
}

void ExchangeCode::OnFailure(const Orvane::Utils::FailedEventArgs& failure) {
  Toast::ShowMessage(Localization::GetTranslation(failure.Message), true);
}
