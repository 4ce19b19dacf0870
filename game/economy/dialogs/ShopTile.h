// What the tiles of the shop have in common: a price, a tap that buys, and a way in and out.
//
// A tap lets the tile spring first, and only then tells the shop. Without a shop that is all.
#pragma once

#include "engine/ui/Label.h"
#include "game/economy/InAppBackend.h"
#include "game/economy/dialogs/ShopMotion.h"

class CurrencyPurchaseDialog;

class ShopTile : public ShopMotion, public InAppBackend::Listener {
 public:
  bool onlyForShow = false;  // it has been bought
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
