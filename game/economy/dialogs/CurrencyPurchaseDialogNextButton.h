// The button that leads from the first page to all offers. It has a place among the coin packs.
#pragma once

#include "game/economy/dialogs/ShopMotion.h"

class CurrencyPurchaseDialogNextButton : public ShopMotion {
 public:
  FIELDS(animationIn, animationOut)
};
