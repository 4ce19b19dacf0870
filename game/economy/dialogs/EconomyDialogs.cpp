#include "game/economy/dialogs/EconomyDialogs.h"

#include "game/economy/dialogs/BuyBoosterDialog.h"
#include "game/economy/dialogs/BuyPowerupDialog.h"
#include "game/economy/dialogs/CurrencyPanel.h"
#include "game/economy/dialogs/DailyGiftsScreen.h"
#include "game/economy/dialogs/DailyGiftsScreenGiftCard.h"
#include "game/economy/dialogs/FreeCoinsDialog.h"
#include "game/economy/dialogs/GiftBoxDisplay.h"
#include "game/economy/dialogs/GiftBoxScreen.h"
#include "game/economy/dialogs/LivesCountDisplay.h"
#include "game/economy/dialogs/OutOfLivesDialog.h"

void RegisterEconomyDialogs() {
  Register<BuyBoosterDialog>();
  Register<BuyPowerupDialog>();
  Register<CurrencyCountLabel>();
  Register<CurrencyDisplay>();
  Register<CurrencyPanel>();
  Register<DailyGiftsScreen>();
  Register<DailyGiftsScreenGiftCard>();
  Register<FreeCoinsDialog>();
  Register<GiftBoxDisplay>();
  Register<GiftBoxScreen>();
  Register<GiftBoxScreenGiftItem>();
  Register<LivesCountDisplay>();
  Register<OutOfLivesDialog>();
}
