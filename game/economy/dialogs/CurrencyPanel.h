// The balances on top of a home. They don't follow the wallet by themselves: while rewards are still flying,
// the numbers are behind it. Whoever changes a balance asks the panel to refresh; of purchases for money it
// hears itself.
#pragma once

#include "game/economy/InAppBackend.h"
#include "game/economy/dialogs/CurrencyDisplay.h"

class CurrencyPanel : public Component, public InAppBackend::Listener {
 public:
  std::vector<Ref<CurrencyDisplay>> currencyDisplays;

  void Show();
  void Hide();
  void SetLabels();
  CurrencyDisplay* DisplayForCurrency(CurrencyType type) const;  // or none

  void OnEnabled() override;
  void OnPurchase(const InAppBackend::PurchaseEventArguments&) override { SetLabels(); }

  FIELDS(currencyDisplays)
};

// The coins, wherever one has to know them.
class CurrencyCountLabel : public Component {
 public:
  Ref<Label> coinsLabel;

  void Reinit();

  void OnEnabled() override { Reinit(); }

  FIELDS(coinsLabel)
};
