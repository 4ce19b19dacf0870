// The balances on top of a home. They don't follow the wallet by themselves: while rewards are still flying,
// the numbers are behind it. Whoever changes a balance asks the panel to refresh; of purchases for money it
// hears itself.
#pragma once

#include "engine/ui/Slider.h"
#include "game/economy/InAppBackend.h"
#include "game/economy/dialogs/CurrencyDisplay.h"

class CurrencyPanel : public Component, public InAppBackend::Listener {
 public:
  std::vector<Ref<CurrencyDisplay>> currencyDisplays;
  Ref<Slider> progressBar;  // of what the player is building
  Ref<Label> progressTextLabel;

  void Show();
  void Hide();
  void SetLabels();
  void SetProgress(float progress);  // 0 to 1; the home tells it
  void Refuse(CurrencyType type);    // there is too little of it
  CurrencyDisplay* DisplayForCurrency(CurrencyType type) const;  // or none

  void OnEnabled() override;
  void OnPurchase(const InAppBackend::PurchaseEventArguments&) override { SetLabels(); }

  FIELDS(currencyDisplays, progressBar, progressTextLabel)
};

// The coins, wherever one has to know them.
class CurrencyCountLabel : public Component {
 public:
  Ref<Label> coinsLabel;

  void Reinit();

  void OnEnabled() override { Reinit(); }

  FIELDS(coinsLabel)
};
