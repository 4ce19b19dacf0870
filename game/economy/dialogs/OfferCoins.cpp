#include "game/economy/dialogs/OfferCoins.h"

#include "game/economy/dialogs/CurrencyPurchaseDialog.h"
#include "game/economy/dialogs/FreeCoinsDialog.h"
#include "game/sdk/SdkProxyController.h"

void OfferCoins() {
  auto* nav = QvMatch3::NavigationManager::instance();
  if (!nav) return;
  if (Orvane::Utils::SdkProxyController::IsIAP()) {
    if (auto* shop = nav->FindScreen<CurrencyPurchaseDialog>()) shop->Show(OffersDB::instance(), {});
  } else if (auto* dialog = nav->FindScreen<FreeCoinsDialog>()) {
    dialog->Show({});
  }
}
