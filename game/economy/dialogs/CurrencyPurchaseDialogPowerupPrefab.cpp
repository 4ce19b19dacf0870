#include "game/economy/dialogs/CurrencyPurchaseDialogPowerupPrefab.h"

#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"

void CurrencyPurchaseDialogPowerupVisualConfig::SetActive(bool active) const {
  QvUtil::SetActive(label, active);
  QvUtil::SetActive(image, active);
}

void CurrencyPurchaseDialogPowerupVisualConfig::SetLabel(const std::string& text) const {
  QvUtil::ChangeText(label, text);
}

void CurrencyPurchaseDialogPowerupPrefab::Init(const OffersDB::OfferConfig& line) {
  const bool isLives = !line.useBoosterType && line.unlimitedLifeTM > 0;
  const CurrencyPurchaseDialogPowerupVisualConfig* shown = isLives ? &unlimitedLifeConfig : nullptr;
  unlimitedLifeConfig.SetActive(false);
  for (const NamedVisualConfigs& look : visualConfigs) {
    look.visualConfig.SetActive(false);
    if (!isLives && look.IsMatching(line.boosterType)) shown = &look.visualConfig;
  }
  if (!shown) return;
  shown->SetLabel(isLives ? line.Amount() : QvFormat::Fill("x{0}", line.count));
  shown->SetActive(true);
}
