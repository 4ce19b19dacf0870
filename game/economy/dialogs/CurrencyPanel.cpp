#include "game/economy/dialogs/CurrencyPanel.h"

#include "game/core/QvUtil.h"
#include "game/profile/QvPlayerSettings.h"

void CurrencyPanel::Show() {
  QvUtil::Show(this);
}

void CurrencyPanel::Hide() {
  QvUtil::Hide(this);
}

void CurrencyPanel::OnEnabled() {
  SetLabels();
  InAppBackend::AddListener(this);
}

void CurrencyPanel::SetLabels() {
  const WalletManager& wallet = QvPlayerSettings::instance()->walletManager();
  for (CurrencyDisplay* display : currencyDisplays) {
    if (display) display->Init(wallet.CurrencyCount(display->currencyType));
  }
}

CurrencyDisplay* CurrencyPanel::DisplayForCurrency(CurrencyType type) const {
  for (CurrencyDisplay* display : currencyDisplays) {
    if (display && display->currencyType == type) return display;
  }
  return nullptr;
}

void CurrencyCountLabel::Reinit() {
  QvUtil::ChangeText(coinsLabel,
                     QvPlayerSettings::instance()->walletManager().CurrencyCount(CurrencyType::coins));
}
