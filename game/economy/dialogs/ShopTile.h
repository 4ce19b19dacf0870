// Base of the shop's tiles: a price, a tap that buys, and animations for entering and leaving.
//
// A tap first plays the tile's own animation and then notifies the shop, if there is one.
#pragma once

#include "engine/ui/Label.h"
#include "game/economy/InAppBackend.h"
#include "game/economy/dialogs/ShopMotion.h"

class CurrencyPurchaseDialog;

class ShopTile : public ShopMotion, public InAppBackend::Listener {
 public:
  bool onlyForShow = false;  // already bought; can't be tapped
  Ref<CurrencyPurchaseDialog> screen;
  Ref<Label> priceLabel;
  Ref<CurrencyPrefabAnimation> clickAnimation;
  Ref<Object> promptImage;

  OffersDB::ProductDefinition product;

  virtual void Init(const OffersDB::ProductDefinition& offered);
  void UpdatePrice();

  void StopAnimations();

  void OnEnabled() override;
  void OnDisabled() override;
  void OnInitialized(const InAppBackend::InitializeArguments& setup) override;

 protected:
  void Press();

 private:
  void NotifyScreen();
};
