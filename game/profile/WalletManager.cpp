#include "game/profile/WalletManager.h"

#include <algorithm>
#include <limits>

#include "engine/base/Log.h"
#include "game/core/ConfigBase.h"

namespace {

bool IsKnown(CurrencyType type) {
  return type >= CurrencyType::coins && type <= CurrencyType::diamonds;
}

}  // namespace

int32_t& WalletManager::Balance(CurrencyType type) const {
  if (type == CurrencyType::coins) return model->coins;
  if (type == CurrencyType::diamonds) return model->diamonds;
  return model->vessikDollars;
}

int64_t WalletManager::CurrencyCount(CurrencyType type) const {
  return Balance(type);
}

int64_t WalletManager::MaxCurrencyCount(CurrencyType type) const {
  const ConfigBase& config = *ConfigBase::instance();
  switch (type) {
    case CurrencyType::coins:
      return config.coinsCap;
    case CurrencyType::qvdollars:
      return config.qvDollarsCap;
    case CurrencyType::diamonds:
      return config.tokensCap;
  }
  return 0;
}

void WalletManager::AddCurrency(CurrencyType type, int amount) {
  Log::Info("AddCurrency ", type, " ", amount);
  if (IsKnown(type)) {
    int64_t sum = std::min(CurrencyCount(type) + amount, MaxCurrencyCount(type));  // 64 bits: no overflow
    Balance(type) = static_cast<int32_t>(std::max(sum, int64_t{std::numeric_limits<int32_t>::min()}));
  }
  DoOnSave();
}

void WalletManager::SetCurrency(CurrencyType type, int amount) {
  if (IsKnown(type)) Balance(type) = static_cast<int32_t>(std::min<int64_t>(amount, MaxCurrencyCount(type)));
  DoOnSave();
}

void WalletManager::BuyItem(int price, CurrencyType currencyType) {
  int64_t left = std::max<int64_t>(CurrencyCount(currencyType) - price, 0);
  Balance(currencyType) = static_cast<int32_t>(std::min<int64_t>(left, std::numeric_limits<int32_t>::max()));
  DoOnSave();
}
