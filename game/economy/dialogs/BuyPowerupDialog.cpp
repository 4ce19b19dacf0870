#include "game/economy/dialogs/BuyPowerupDialog.h"

#include "game/economy/SpecialOfferManager.h"

using QvMatch3::NavigationManager;

BuyPowerupDialog* BuyPowerupDialog::instance() {
  auto* nav = NavigationManager::instance();
  return nav ? nav->GetObject<BuyPowerupDialog>() : nullptr;
}

void BuyPowerupDialog::Show(const InitArguments& arguments) {
  auto* nav = NavigationManager::instance();
  if (auto* dialog = nav ? nav->FindScreen<BuyPowerupDialog>() : nullptr) {
    dialog->Open(*arguments.powerup, "Powerup", dialog->powerups, &PowerupDefinition::powerupType,
                 arguments.onSuccess);
  }
}

void BuyPowerupDialog::Hide() {
  if (auto* dialog = instance()) dialog->Close();
}

bool BuyPowerupDialog::IsGiftPackLeftToday() const {
  return SpecialOfferManager::instance()->GetCoinsGiftPurcharsed() == 0;
}
