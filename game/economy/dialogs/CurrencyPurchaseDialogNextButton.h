// Leads from the first offers to all of them. It stands among the coin packs.
#pragma once

#include "game/economy/dialogs/ShopMotion.h"

class CurrencyPurchaseDialogNextButton : public ShopMotion {
 public:
  FIELDS(animationIn, animationOut)
};
