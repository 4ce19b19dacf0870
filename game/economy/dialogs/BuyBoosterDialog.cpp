#include "game/economy/dialogs/BuyBoosterDialog.h"

#include "game/economy/SpecialOfferManager.h"

BuyBoosterDialog* BuyBoosterDialog::instance() {
  return Registered<BuyBoosterDialog>();
}

void BuyBoosterDialog::Show(const InitArguments& arguments) {
  if (auto* dialog = FindScreen<BuyBoosterDialog>()) {
    dialog->Open(*arguments.booster, "Booster", dialog->boosters, &BoosterDefinition::boosterType,
                 arguments.onSuccess);
  }
}

void BuyBoosterDialog::Hide() {
  if (auto* dialog = instance()) dialog->Close();
}

bool BuyBoosterDialog::IsGiftPackLeftToday() const {
  return SpecialOfferManager::instance()->GetBoosterGiftPurcharsed() < 3;
}
