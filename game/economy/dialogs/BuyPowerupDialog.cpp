#include "game/economy/dialogs/BuyPowerupDialog.h"

#include "game/economy/SpecialOfferManager.h"

BuyPowerupDialog* BuyPowerupDialog::instance() {
  return Registered<BuyPowerupDialog>();
}

void BuyPowerupDialog::Show(const InitArguments& arguments) {
  if (auto* dialog = FindScreen<BuyPowerupDialog>()) {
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
