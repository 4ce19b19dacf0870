// The balances at the top of a home. They don't follow the wallet automatically, so that the numbers can lag
// behind while rewards are still flying. After changing a balance, call SetLabels. Purchases with money
// update the panel by themselves.
#pragma once

#include "engine/ui/Slider.h"
#include "game/economy/InAppBackend.h"
#include "game/economy/dialogs/CurrencyDisplay.h"

class CurrencyPanel : public Component, public InAppBackend::Listener {
 public:
  std::vector<Ref<CurrencyDisplay>> currencyDisplays;
  Ref<Slider> progressBar;  // progress of the home
  Ref<Label> progressTextLabel;

  void Show();
  void Hide();
  void SetLabels();
  void SetProgress(float progress);  // 0 to 1; set by the home
  void Refuse(CurrencyType type);    // shows that there isn't enough of it
  CurrencyDisplay* DisplayForCurrency(CurrencyType type) const;  // may be null

  void OnEnabled() override;
  void OnPurchase(const InAppBackend::PurchaseEventArguments&) override { SetLabels(); }

  FIELDS(currencyDisplays, progressBar, progressTextLabel)
};

// Shows the player's coins anywhere in the interface.
class CurrencyCountLabel : public Component {
 public:
  Ref<Label> coinsLabel;

  void Reinit();

  void OnEnabled() override { Reinit(); }

  FIELDS(coinsLabel)
};
