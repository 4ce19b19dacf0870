// A booster type on a tile of the shop, with its count.
#pragma once

#include "engine/ui/Label.h"
#include "game/economy/OffersDB.h"

struct CurrencyPurchaseDialogPowerupVisualConfig {
  Ref<Label> label;
  Ref<Object> image;

  void SetActive(bool active) const;
  void SetLabel(const std::string& text) const;

  FIELDS(label, image)
};

class CurrencyPurchaseDialogPowerupPrefab : public Component {
 public:
  struct NamedVisualConfigs {
    CurrencyPurchaseDialogPowerupVisualConfig visualConfig;
    QvMatch3::BoosterType type = QvMatch3::BoosterType::BombBooster;

    bool IsMatching(QvMatch3::BoosterType other) const { return other == type; }

    FIELDS(visualConfig, type)
  };

  std::vector<NamedVisualConfigs> visualConfigs;
  CurrencyPurchaseDialogPowerupVisualConfig unlimitedLifeConfig;  // not a booster: unlimited lives

  void Init(const OffersDB::OfferConfig& line);

  FIELDS(visualConfigs, unlimitedLifeConfig)
};
