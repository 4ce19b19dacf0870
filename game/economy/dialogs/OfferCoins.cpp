#include "game/economy/dialogs/OfferCoins.h"

#include "game/economy/dialogs/CurrencyPurchaseDialog.h"
#include "game/economy/dialogs/FreeCoinsDialog.h"
#include "game/sdk/SdkProxyController.h"

void OfferCoins(bool isModal) {
  if (Orvane::Utils::SdkProxyController::IsIAP()) {
    if (auto* shop = FindScreen<CurrencyPurchaseDialog>()) shop->Show(OffersDB::instance(), {}, isModal);
  } else if (auto* dialog = FindScreen<FreeCoinsDialog>()) {
    dialog->Show({}, isModal);
  }
}
