// An amount of a currency on a tile of the shop: the look of that currency, with the number on its labels.
#pragma once

#include "engine/ui/Label.h"
#include "game/economy/OffersDB.h"

struct CurrencyPurchaseDialogEconomyVisualConfig {
  Ref<Object> icon;
  std::vector<Ref<Label>> labels;

  void SetActive(bool active) const;
  void SetLabel(const std::string& text) const;

  FIELDS(icon, labels)
};

class CurrencyPurchaseDialogEconomyPrefab : public Component {
 public:
  struct NamedVisualConfig {
    CurrencyPurchaseDialogEconomyVisualConfig visualConfig;
    CurrencyType currency = CurrencyType::coins;

    bool IsMatching(CurrencyType type) const { return type == currency; }

    FIELDS(visualConfig, currency)
  };

  std::vector<NamedVisualConfig> visualConfigs;

  void Init(const OffersDB::OfferConfig& line) { Show(visualConfigs, line); }

  static void Show(const std::vector<NamedVisualConfig>& looks, const OffersDB::OfferConfig& line);

  FIELDS(visualConfigs)
};
