#include "game/economy/dialogs/BuyDialog.h"

#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/economy/dialogs/OfferCoins.h"
#include "game/persistence/SavedTogether.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/AdsController.h"
#include "game/sdk/SdkProxyController.h"
#include "game/shell/QvSoundSystem.h"

using Orvane::Utils::Localization;

void BuyDialog::Open(const Offer& offer, const std::string& title, const std::string& description,
                     RectTransform* picture, Callback<bool> onSuccess) {
  offer_ = offer;
  ownedBefore_ = PlayerInventory::instance()->OwnedCount(offer.id);
  onSuccess_ = std::move(onSuccess);
  QvUtil::Hide(widgetsToHide);
  QvUtil::Show(picture);
  QvUtil::ChangeText(titleLabel, Localization::GetTranslation(title));
  QvUtil::ChangeText(descriptionLabel, Localization::GetTranslation(description));
  QvUtil::ChangeText(quantityLabel, QvFormat::Fill("x{0}", offer.quantity));
  QvUtil::ChangeText(priceLabel, offer.price.cost);
  const bool isPackOffered = Orvane::Utils::SdkProxyController::IsIAP() && IsGiftPackLeftToday();
  QvUtil::SetActive(giftPackPanel, isPackOffered);
  if (isPackOffered) InitGiftPack();
  OpenModal(this);
  QvSoundSystem::Play(SFXType::FlyIn);
}

// The dialog may return from the shop, where the player may have bought a bundle with this item.
void BuyDialog::OnEnabled() {
  InAppBackend::AddListener(this);
  if (offer_ && PlayerInventory::instance()->OwnedCount(offer_->id) > ownedBefore_)
    Finish(true, SFXType::ButtonPress);
}

void BuyDialog::Close() {
  onSuccess_ = {};
  CloseScreen(this);
}

void BuyDialog::Finish(bool success, SFXType sound) {
  const Callback<bool> onSuccess = std::exchange(onSuccess_, {});
  Close();
  QvSoundSystem::Play(sound);
  onSuccess(success);
}

void BuyDialog::ButtonCallback_OnPressed() {
  if (!offer_) return;
  const Offer offer = *offer_;
  WalletManager& wallet = QvPlayerSettings::instance()->walletManager();
  if (!wallet.CanBuyItemWithPrice(offer.price)) {
    QvSoundSystem::Play(SFXType::ButtonPress);
    return OfferCoins();
  }
  {
    SavedTogether bought;
    PlayerInventory::instance()->Add(offer.id, offer.quantity);
    wallet.BuyItem(offer.price);
  }
  Finish(true, SFXType::ButtonPress);
}

// The reward is given whenever the video ends. The dialog may be closed by then, or sell something else.
void BuyDialog::ButtonCallback_OnWatchVideo() {
  if (!offer_) return;
  Orvane::Utils::AdsController::ShowRewardVideo([id = offer_->id, dialog = Ref(this)](int) {
    PlayerInventory::instance()->Add(id, 1);
    const bool waits = dialog && dialog->object().active() && dialog->offer_->id.name == id.name;
    if (waits) dialog->Finish(true, SFXType::ButtonPress);
  });
}

void BuyDialog::OnPurchase(const InAppBackend::PurchaseEventArguments& purchase) {
  if (IsGiftPack(purchase)) Finish(true, SFXType::ButtonPress);
}
