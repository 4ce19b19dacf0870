// The balances on top of a home. They don't follow the wallet by themselves: while rewards are still flying,
// the numbers are behind it. Whoever changes a balance asks the panel to refresh.
#pragma once

#include "game/economy/dialogs/CurrencyDisplay.h"

class CurrencyPanel : public Component {
 public:
  std::vector<Ref<CurrencyDisplay>> currencyDisplays;

  void Show();
  void Hide();
  void SetLabels();
  CurrencyDisplay* DisplayForCurrency(CurrencyType type) const;  // or none

  void OnEnabled() override { SetLabels(); }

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
