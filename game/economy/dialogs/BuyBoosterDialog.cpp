#include "game/economy/dialogs/BuyBoosterDialog.h"

#include "game/economy/SpecialOfferManager.h"

using QvMatch3::NavigationManager;

BuyBoosterDialog* BuyBoosterDialog::instance() {
  auto* nav = NavigationManager::instance();
  return nav ? nav->GetObject<BuyBoosterDialog>() : nullptr;
}

void BuyBoosterDialog::Show(const InitArguments& arguments) {
  auto* nav = NavigationManager::instance();
  if (auto* dialog = nav ? nav->FindScreen<BuyBoosterDialog>() : nullptr) {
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
