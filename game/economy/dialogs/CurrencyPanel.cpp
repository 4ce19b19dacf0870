#include "game/economy/dialogs/CurrencyPanel.h"

#include "engine/scene/Animator.h"
#include "game/core/QvFormat.h"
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

void CurrencyPanel::SetProgress(float progress) {
  if (progressBar) progressBar->SetValue(progress);
  QvUtil::ChangeText(progressTextLabel, QvFormat::FormatPercent(progress) + "%");
}

void CurrencyPanel::Refuse(CurrencyType type) {
  auto* display = DisplayForCurrency(type);
  if (auto* animator = display ? display->object().Get<Animator>() : nullptr) animator->Play("Refused");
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
