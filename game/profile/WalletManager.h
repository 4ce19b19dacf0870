// The player's money. The balances stand in his document; each change is held to its cap and saved at once.
#pragma once

#include <memory>

#include "engine/base/Callback.h"
#include "game/models/PlayerModel.h"
#include "game/profile/SingleCurrencyPrice.h"

class WalletManager {
 public:
  using OnSave = Callback<>;

  WalletManager(std::shared_ptr<ProtoModels::PlayerModel> model, OnSave onSave)
      : onSave(std::move(onSave)), model(std::move(model)) {}

  void ReloadModel(std::shared_ptr<ProtoModels::PlayerModel> other) { model = std::move(other); }
  void DoOnSave() { onSave(); }

  int64_t CurrencyCount(CurrencyType type) const;
  int64_t MaxCurrencyCount(CurrencyType type) const;
  bool CurrencyHasMax(CurrencyType) const { return true; }

  void AddCurrency(CurrencyType type, int amount);  // less for a negative amount, even below 0
  void SetCurrency(CurrencyType type, int amount);

  // Pays whatever there is. Whoever sells asks first whether the player can pay.
  void BuyItem(const SingleCurrencyPrice& price) { BuyItem(price.cost, price.currency); }
  void BuyItem(int price, CurrencyType currencyType);
  bool CanBuyItemWithPrice(const SingleCurrencyPrice& price) const {
    return CanBuyItemWithPrice(price.cost, price.currency);
  }
  bool CanBuyItemWithPrice(int price, CurrencyType currencyType) const {
    return CurrencyCount(currencyType) >= price;
  }

 private:
  OnSave onSave;
  std::shared_ptr<ProtoModels::PlayerModel> model;

  int32_t& Balance(CurrencyType type) const;
};
