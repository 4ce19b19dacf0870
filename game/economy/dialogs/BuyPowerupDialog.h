// Sells a powerup to a player who wants to use it in a stage and has none left.
#pragma once

#include "game/economy/PriceTables.h"
#include "game/economy/dialogs/BuyDialog.h"

class BuyPowerupDialog : public BuyDialog {
 public:
  struct PowerupDefinition {
    QvMatch3::PowerupType powerupType = QvMatch3::PowerupType::Hammer;
    Ref<RectTransform> container;  // shows this powerup

    FIELDS(powerupType, container)
  };
  struct InitArguments {
    const PowerupsDB::PowerupDefinition* powerup = nullptr;
    Callback<bool> onSuccess;
  };

  std::vector<PowerupDefinition> powerups;

  static BuyPowerupDialog* instance();  // may be null
  static void Show(const InitArguments& arguments);
  static void Hide();

  bool IsGiftPackLeftToday() const override;

  FIELDS_WITH(BuyDialog, powerups)
};
