// Base of the dialogs that also sell a gift pack for money, up to a daily limit: a panel beside the dialog
// shows its contents and price.
#pragma once

#include "engine/ui/Label.h"
#include "game/economy/InAppBackend.h"

class GiftPackSeller : public InAppBackend::Listener {
 public:
  Ref<RectTransform> giftPackPanel;
  Ref<Label> giftPackPriceLabel;
  std::vector<Ref<Label>> giftPackCountLabels;  // one per line of the offer
  std::string giftPackProductId;

  void ButtonCallback_OnBuyGiftPack() { InAppBackend::PurchaseItem(giftPackProductId); }

  FIELDS(giftPackPanel, giftPackPriceLabel, giftPackCountLabels, giftPackProductId)

 protected:
  void InitGiftPack() const;
  bool IsGiftPack(const InAppBackend::PurchaseEventArguments& purchase) const {
    return purchase.isSuccess && purchase.productId == giftPackProductId;
  }
};
