#include "game/economy/dialogs/EconomyDialogs.h"

#include "game/economy/dialogs/BuyBoosterDialog.h"
#include "game/economy/dialogs/BuyPowerupDialog.h"
#include "game/economy/dialogs/CurrencyPanel.h"
#include "game/economy/dialogs/CurrencyPurchaseDialog.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogPowerupPrefab.h"
#include "game/economy/dialogs/CurrencyShowButton.h"
#include "game/economy/dialogs/DailyGiftsButton.h"
#include "game/economy/dialogs/DailyGiftsScreen.h"
#include "game/economy/dialogs/DailyGiftsScreenGiftCard.h"
#include "game/economy/dialogs/FreeCoinsDialog.h"
#include "game/economy/dialogs/GiftBoxDisplay.h"
#include "game/economy/dialogs/GiftBoxScreen.h"
#include "game/economy/dialogs/InAppPurchaseConfirmScreen.h"
#include "game/economy/dialogs/LivesCountDisplay.h"
#include "game/economy/dialogs/LostLife.h"
#include "game/economy/dialogs/OutOfLivesDialog.h"
#include "game/economy/dialogs/SpecialOfferDialog.h"

void RegisterEconomyDialogs() {
  Register<BuyBoosterDialog>();
  Register<BuyPowerupDialog>();
  Register<CurrencyCountLabel>();
  Register<CurrencyDisplay>();
  Register<CurrencyPanel>();
  Register<CurrencyPurchaseDialog>();
  Register<CurrencyPurchaseDialogBigPrefab>();
  Register<CurrencyPurchaseDialogEconomyPrefab>();
  Register<CurrencyPurchaseDialogMultyPrefab>();
  Register<CurrencyPurchaseDialogNextButton>();
  Register<CurrencyPurchaseDialogPowerupPrefab>();
  Register<CurrencyPurchaseDialogSmallPrefab>();
  Register<CurrencyShowButton>();
  Register<DailyGiftsButton>();
  Register<DailyGiftsScreen>();
  Register<DailyGiftsScreenGiftCard>();
  Register<FreeCoinsDialog>();
  Register<GiftBoxDisplay>();
  Register<GiftBoxScreen>();
  Register<GiftBoxScreenGiftItem>();
  Register<InAppPurchaseConfirmScreen>();
  Register<LivesCountDisplay>();
  Register<LostLife>();
  Register<OutOfLivesDialog>();
  Register<SpecialOfferDialog>();
  InAppBackend::LetThank(InAppPurchaseConfirmScreen::Thank);
}
