#include "game/economy/dialogs/CurrencyPurchaseDialogEconomyPrefab.h"

#include "game/core/QvUtil.h"

void CurrencyPurchaseDialogEconomyVisualConfig::SetActive(bool active) const {
  QvUtil::SetActive(icon, active);
  for (Label* label : labels) QvUtil::SetActive(label, active);
}

void CurrencyPurchaseDialogEconomyVisualConfig::SetLabel(const std::string& text) const {
  for (Label* label : labels) QvUtil::ChangeText(label, text);
}

void CurrencyPurchaseDialogEconomyPrefab::Show(const std::vector<NamedVisualConfig>& looks,
                                               const OffersDB::OfferConfig& line) {
  for (const NamedVisualConfig& look : looks) {
    if (!look.IsMatching(line.price.currency)) look.visualConfig.SetActive(false);
  }
  for (const NamedVisualConfig& look : looks) {  // in a second pass, because two looks may share a label
    if (!look.IsMatching(line.price.currency)) continue;
    look.visualConfig.SetLabel(std::to_string(line.price.cost));
    look.visualConfig.SetActive(true);
  }
}
