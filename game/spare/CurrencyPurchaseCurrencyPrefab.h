// Shows the amount of currency in one line of an offer.
#pragma once

#include "engine/ui/Label.h"
#include "game/core/QvUtil.h"
#include "game/economy/OffersDB.h"

class CurrencyPurchaseCurrencyPrefab : public Component {
 public:
  struct CurrencyPurchaseCurrencyVisualConfig {
    Ref<Label> label;

    void SetLabel(int64_t count) const { QvUtil::ChangeText(label, count); }

    FIELDS(label)
  };

  CurrencyPurchaseCurrencyVisualConfig visualConfig;

  void Init(const OffersDB::OfferConfig& line) { visualConfig.SetLabel(line.price.cost); }

  FIELDS(visualConfig)
};
