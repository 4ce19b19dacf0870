#include "game/economy/dialogs/OfferCoins.h"

#include "game/economy/dialogs/FreeCoinsDialog.h"
#include "game/shell/NavigationManager.h"

void OfferCoins() {
  auto* nav = QvMatch3::NavigationManager::instance();
  if (auto* dialog = nav ? nav->FindScreen<FreeCoinsDialog>() : nullptr) dialog->Show({});
}
