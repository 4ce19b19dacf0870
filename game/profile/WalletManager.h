// The player's money. The balances are stored in the player's document. Each change is limited to the
// currency's maximum and saved immediately.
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

  void AddCurrency(CurrencyType type, int amount);  // a negative amount subtracts, even below 0
  void SetCurrency(CurrencyType type, int amount);

  // Subtracts the price, but never goes below 0. Check CanBuyItemWithPrice first.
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
