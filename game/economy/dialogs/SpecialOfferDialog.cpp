#include "game/economy/dialogs/SpecialOfferDialog.h"

#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/economy/SpecialOfferManager.h"
#include "game/shell/QvSoundSystem.h"

SpecialOfferDialog* SpecialOfferDialog::instance() {
  return FindScreen<SpecialOfferDialog>();
}

void SpecialOfferDialog::Show(Callback<> onClosed) {
  onHide = std::move(onClosed);
  isPaying_ = false;
  OpenModal(this);
  QvSoundSystem::Play(SFXType::FlyIn);
}

void SpecialOfferDialog::Hide() {
  std::exchange(onHide, {})();
  CloseScreen(this);
}

void SpecialOfferDialog::OnEnabled() {
  Init();
  InAppBackend::AddListener(this);
}

void SpecialOfferDialog::OnDisabled() {
  InAppBackend::RemoveListener(this);
}

void SpecialOfferDialog::Init() {
  auto find = [](const std::string& id) {
    const auto* found = InAppBackend::FindInAppForId(id);
    return found ? *found : OffersDB::ProductDefinition();
  };
  auto* offers = SpecialOfferManager::instance();
  product = find(offers->OfferProductId());
  mockProduct = find(offers->OfferMockProductId());

  QvUtil::ChangeText(titleLabel,
                     Orvane::Utils::Localization::GetTranslation("OfferName/" + product.offer.name));
  const auto& lines = product.offer.config;
  if (!lines.empty()) QvUtil::ChangeText(coinsQuantityLabel, QvFormat::Fill("x{0}", lines[0].price.cost));
  for (size_t i = 0; i < goods.size() && i + 1 < lines.size(); ++i) {
    if (goods[i]) goods[i]->Init(lines[i + 1]);
  }
  Label* items[] = {item1QuantityLabel, item2QuantityLabel, item3QuantityLabel, item4QuantityLabel};
  for (size_t i = 0; i < std::size(items) && i + 1 < lines.size(); ++i)
    QvUtil::ChangeText(items[i], lines[i + 1].Amount());
  ShowPrices();
  const size_t shown = offers->OfferType() == 1 ? 0 : 1;
  for (size_t i = 0; i < promptImages.size(); ++i) QvUtil::SetActive(promptImages[i], i == shown);
  UpdateTimerText();
}

void SpecialOfferDialog::ShowPrices() {
  QvUtil::ChangeText(priceLabel, InAppBackend::PriceText(&product));
  QvUtil::ChangeText(mockPriceLabel, InAppBackend::PriceText(&mockProduct));
}

void SpecialOfferDialog::UpdateTimerText() {
  auto* offers = SpecialOfferManager::instance();
  QvUtil::ChangeText(timerLabel, offers->IsOfferEnabled() ? offers->Timer() : "00:00:00");
}

// The dialog stays open during a payment, even if the offer's day ends.
void SpecialOfferDialog::OnFrame() {
  UpdateTimerText();
  if (!SpecialOfferManager::instance()->IsOfferEnabled() && !isPaying_) Hide();
}

void SpecialOfferDialog::ButtonCallback_OnBuy() {
  isPaying_ = true;
  InAppBackend::AddListener(this);
  InAppBackend::PurchaseItem(product.productID);
}

void SpecialOfferDialog::ButtonCallback_OnPressed() {
  Hide();
  QvSoundSystem::Play(SFXType::ButtonPress);
}

void SpecialOfferDialog::ButtonCallback_OnHide() {
  Hide();
  QvSoundSystem::Play(SFXType::CancelPress);
}

// Compares with the product that is shown, because another one may be on sale by now.
void SpecialOfferDialog::OnPurchase(const InAppBackend::PurchaseEventArguments& purchase) {
  if (purchase.productId != product.productID) return;
  isPaying_ = false;
  if (purchase.isSuccess) ButtonCallback_OnPressed();
}
