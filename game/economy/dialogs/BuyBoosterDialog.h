// Sells a booster for the next stage to a player who has none of it.
#pragma once

#include "game/economy/PriceTables.h"
#include "game/economy/dialogs/BuyDialog.h"

class BuyBoosterDialog : public BuyDialog {
 public:
  struct BoosterDefinition {
    QvMatch3::BoosterType boosterType = QvMatch3::BoosterType::BombBooster;
    Ref<RectTransform> container;  // shows this booster

    FIELDS(boosterType, container)
  };
  struct InitArguments {
    const BoostersDB::BoosterDefinition* booster = nullptr;
    Callback<bool> onSuccess;
  };

  std::vector<BoosterDefinition> boosters;

  static BuyBoosterDialog* instance();  // may be null
  static void Show(const InitArguments& arguments);
  static void Hide();

  bool IsGiftPackLeftToday() const override;

  FIELDS_WITH(BuyDialog, boosters)
};
