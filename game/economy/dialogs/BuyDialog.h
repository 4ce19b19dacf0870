// Sells an item that the player has run out of: a pack for coins, or a single one for watching a video. A
// gift pack for money is also offered, up to a daily limit. The derived dialogs for boosters and powerups
// define the item and its look.
//
// Without enough coins, the player is sent to buy some, and then returns to this dialog. Its onSuccess
// callback is called once, and tells whether the player received anything.
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Label.h"
#include "game/economy/ForSale.h"
#include "game/economy/dialogs/GiftPackSeller.h"
#include "game/shell/UILayer.h"

class BuyDialog : public Component, public IBackKeyListener, public GiftPackSeller {
 public:
  Ref<Label> titleLabel, descriptionLabel, priceLabel, quantityLabel;
  std::vector<Ref<RectTransform>> widgetsToHide;  // includes the pictures of all types

  void ButtonCallback_OnPressed();
  void ButtonCallback_OnHide() { Finish(false, SFXType::CancelPress); }
  void ButtonCallback_OnWatchVideo();
  void OnBackKey() override { ButtonCallback_OnHide(); }

  void OnEnabled() override;
  void OnDisabled() override { InAppBackend::RemoveListener(this); }
  void OnPurchase(const InAppBackend::PurchaseEventArguments& purchase) override;

  HANDLERS(ButtonCallback_OnPressed, ButtonCallback_OnHide, ButtonCallback_OnWatchVideo,
           ButtonCallback_OnBuyGiftPack)
  FIELDS_WITH(GiftPackSeller, titleLabel, descriptionLabel, priceLabel, quantityLabel, widgetsToHide)

 protected:
  // The text keys begin with the group: "Booster" has "BoosterName/..." and "BoosterDesc/...". The first look
  // with the item's type is shown.
  template <class Type, class Look>
  void Open(const ForSale<Type>& item, const std::string& group, const std::vector<Look>& looks,
            Type Look::* typeOf, Callback<bool> onSuccess) {
    auto look = std::ranges::find(looks, item.type, typeOf);
    Open({item.type, item.buyQuanitty, item.buyPrice}, group + "Name/" + item.name,
         group + "Desc/" + item.description, look == looks.end() ? nullptr : look->container.get(),
         std::move(onSuccess));
  }
  void Close();  // without calling onSuccess
  virtual bool IsGiftPackLeftToday() const = 0;

 private:
  struct Offer {
    PlayerInventory::Id id;
    int quantity = 0;
    SingleCurrencyPrice price;
  };
  std::optional<Offer> offer_;
  int64_t ownedBefore_ = 0;
  Callback<bool> onSuccess_;

  void Open(const Offer& offer, const std::string& title, const std::string& description,
            RectTransform* picture, Callback<bool> onSuccess);
  void Finish(bool success, SFXType sound);
};
