// The tile of a coin pack. Larger amounts have richer pictures.
#pragma once

#include "engine/ui/Image.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogEconomyPrefab.h"
#include "game/economy/dialogs/ShopTile.h"

class CurrencyPurchaseDialogSmallPrefab : public ShopTile {
 public:
  struct AmountPicture {
    int from = 0;  // the smallest amount with this picture
    Ref<Sprite> sprite;

    FIELDS(from, sprite)
  };

  std::vector<CurrencyPurchaseDialogEconomyPrefab::NamedVisualConfig> visualConfigs;
  Ref<Image> amountImage;
  std::vector<AmountPicture> amountPictures;  // in ascending order

  void Init(const OffersDB::ProductDefinition& offered) override;

  void ButtonCallback_OnBuyButtonPressed() { Press(); }

  HANDLERS(ButtonCallback_OnBuyButtonPressed)
  template <class Visitor>
  void VisitFields(Visitor& visit) {
    FIELDS_EACH(onlyForShow, visualConfigs, amountImage, amountPictures, screen, animationIn, animationOut,
                promptImage)
    visit("label", priceLabel);
    visit("animationClick", clickAnimation);
  }
};
