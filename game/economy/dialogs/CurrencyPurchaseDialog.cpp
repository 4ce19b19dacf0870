#include "game/economy/dialogs/CurrencyPurchaseDialog.h"

#include "engine/base/Log.h"
#include "game/core/QvUtil.h"
#include "game/economy/SpecialOfferManager.h"
#include "game/economy/dialogs/InAppPurchaseConfirmScreen.h"
#include "game/economy/dialogs/SpecialOfferDialog.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/shell/QvSoundSystem.h"

void CurrencyPurchaseDialog::Show(OffersDB* sold, Callback<> onClosed, bool isModal) {
  offers = sold;
  onHide = std::move(onClosed);
  type = PageType::FirstPage;
  isModal ? OpenModal(this) : OpenScreen(this);
}

void CurrencyPurchaseDialog::OnEnabled() {
  if (!offers) offers = OffersDB::instance();
  if (!offers) return Log::Error(object().Path(), ": there is nothing to sell");
  Init();
  auto* store = QvInAppPurchase::instance();
  if (store && !store->IsInventoryAvailable()) store->QueryInventory();
}

void CurrencyPurchaseDialog::Init() {
  animateOutEnum.Stop();
  afterwards_ = nullptr;
  isChosen_ = false;
  QvUtil::ChangeText(coinsCurrencyLabel,
                     QvPlayerSettings::instance()->walletManager().CurrencyCount(CurrencyType::coins));
  QvUtil::SetActive(firstPackNote, OffersDB::IsFirstPackDoubled());
  LayOut();
  AnimateIn();
}

void CurrencyPurchaseDialog::OnScreenChanged() {
  if (offers && !isChosen_ && !afterwards_) Init();
}

// If the tiles are already leaving, only the operation after them is replaced. So the shop can be closed
// while it changes pages.
void CurrencyPurchaseDialog::Leave(Operation afterwards) {
  afterwards_ = afterwards;
  if (!animateOutEnum) animateOutEnum.Start(DoAnimateOut());
}

void CurrencyPurchaseDialog::Hide() {
  Leave(&CurrencyPurchaseDialog::OnHideEnd);
}

void CurrencyPurchaseDialog::OnHideEnd() {
  std::exchange(onHide, {})();
  CloseScreen(this);
}

void CurrencyPurchaseDialog::ButtonCallback_Close() {
  Hide();
  QvSoundSystem::Play(SFXType::CancelPress);
}

void CurrencyPurchaseDialog::ButtonCallback_Next() {
  if (isChosen_ || afterwards_) return;
  type = PageType::AllPage;
  QvSoundSystem::Play(SFXType::ButtonPress);
  Leave(&CurrencyPurchaseDialog::Init);
}

bool CurrencyPurchaseDialog::TakeTap() {
  return !afterwards_ && !std::exchange(isChosen_, true);
}

void CurrencyPurchaseDialog::OnButtonPressed(const ShopTile& tile) {
  if (!afterwards_) BuyOffer(tile.product);
}

// The special offer has the same contents for half the price, so this product's tile opens that offer
// instead.
void CurrencyPurchaseDialog::BuyOffer(const OffersDB::ProductDefinition& product) {
  QvSoundSystem::Play(SFXType::ButtonPress);
  auto* special = SpecialOfferManager::instance();
  if (special->IsOfferEnabled() && product.productID == special->OfferMockProductId()) {
    CloseScreen(this);
    if (auto* dialog = FindScreen<SpecialOfferDialog>()) dialog->Show({});
    return;
  }
  auto* payment = FindScreen<InAppPurchaseConfirmScreen>();
  CloseScreen(this, false);
  if (payment) payment->Show(product, false);
}
