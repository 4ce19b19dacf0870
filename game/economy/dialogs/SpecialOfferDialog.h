// The offer of the day: its contents, its price, the usual price of the same contents, and the time left. The
// dialog closes when that time is over.
#pragma once

#include "engine/ui/Label.h"
#include "game/economy/InAppBackend.h"
#include "game/economy/dialogs/CurrencyPurchaseDialogPowerupPrefab.h"
#include "game/shell/UILayer.h"

class SpecialOfferDialog : public Component, public IBackKeyListener, public InAppBackend::Listener {
 public:
  Ref<Label> titleLabel, timerLabel, priceLabel, mockPriceLabel, coinsQuantityLabel;
  Ref<Label> item1QuantityLabel, item2QuantityLabel, item3QuantityLabel, item4QuantityLabel;
  std::vector<Ref<CurrencyPurchaseDialogPowerupPrefab>> goods;  // the items' pictures
  std::vector<Ref<Object>> promptImages;                        // for the first offer, and for the second

  OffersDB::ProductDefinition product, mockProduct;
  Callback<> onHide;

  static SpecialOfferDialog* instance();

  void Show(Callback<> onClosed);  // the screen below stays visible
  void Hide();

  void ButtonCallback_OnBuy();
  void ButtonCallback_OnPressed();
  void ButtonCallback_OnHide();
  void OnBackKey() override { ButtonCallback_OnHide(); }

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  void OnPurchase(const InAppBackend::PurchaseEventArguments& purchase) override;
  void OnInitialized(const InAppBackend::InitializeArguments&) override { ShowPrices(); }

  HANDLERS(ButtonCallback_OnBuy, ButtonCallback_OnPressed, ButtonCallback_OnHide)
  FIELDS(titleLabel, timerLabel, priceLabel, mockPriceLabel, coinsQuantityLabel, item1QuantityLabel,
         item2QuantityLabel, item3QuantityLabel, item4QuantityLabel, goods, promptImages)

 private:
  bool isPaying_ = false;

  void Init();
  void ShowPrices();
  void UpdateTimerText();
};
