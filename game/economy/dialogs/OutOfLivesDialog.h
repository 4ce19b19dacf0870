// Tells when the next life comes, and sells all that are missing. It opens when a stage can't start without
// one, or from the lives on top of a home.
//
// A gift pack with hours of unlimited lives is sold for money. Where nothing is, it takes three videos.
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/VisibilityHelper.h"
#include "game/core/VisualStyleSet.h"
#include "game/economy/PriceTables.h"
#include "game/economy/dialogs/GiftPackSeller.h"
#include "game/shell/UILayer.h"

class OutOfLivesDialog : public Component, public IBackKeyListener, public GiftPackSeller {
 public:
  struct State {
    int lives = 0;
    int64_t timeToNextLife = 0, unlimitedLife = 0;  // ticks that are left

    bool canPlay() const { return lives > 0 || unlimitedLife > 0; }
  };

  Ref<Label> livesCountLabel, timeCountLabel, priceLabel, coinsLabel, unlimitedTimeCountLabel;
  Ref<Image> livesIcon;     // filled as far as there are lives
  std::string priceFormat;  // the key of a text with "{0}" for the price
  std::vector<Ref<Transform>> widgetsToHide;
  VisualStyleSet noLivesStyle, someLivesStyle, fullLivesStyle, unlimitedLivesStyle;

  // Of the gift pack's panel.
  Ref<RectTransform> giftPackBuy, giftPackBuyTip;    // for money
  Ref<RectTransform> giftPackFree, giftPackFreeTip;  // for the next video
  Ref<Label> giftPackFreeLabel;                      // how many were seen
  Ref<RectTransform> giftPackFreeGet;                // after the last one

  // Above what is there. A refill without any life before it calls both of the first two, and each of them
  // closes the dialog: let the one go on whose Hide was the one that did.
  void Show(const LivesPriceConfig::PriceConfig& priceConfig, Callback<> onAllLivesRefilled,
            Callback<> onMinLivesAvailable, Callback<> onHide);
  bool Hide();  // whether it was open

  void ButtonCallback_RefillLives();
  void ButtonCallback_OnWatchVideo();
  void ButtonCallback_OnHide() { Hide(); }
  void ButtonCallback_OnGiftWatchVideo();
  void ButtonCallback_OnGiftFreeGet();
  void OnBackKey() override { Hide(); }

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { InAppBackend::RemoveListener(this); }
  void OnPurchase(const InAppBackend::PurchaseEventArguments&) override { Update(); }

  HANDLERS(ButtonCallback_RefillLives, ButtonCallback_OnWatchVideo, ButtonCallback_OnHide,
           ButtonCallback_OnBuyGiftPack, ButtonCallback_OnGiftWatchVideo, ButtonCallback_OnGiftFreeGet)
  FIELDS_WITH(GiftPackSeller, livesCountLabel, timeCountLabel, priceLabel, coinsLabel,
              unlimitedTimeCountLabel, livesIcon, priceFormat, widgetsToHide, noLivesStyle, someLivesStyle,
              fullLivesStyle, unlimitedLivesStyle, giftPackBuy, giftPackBuyTip, giftPackFree, giftPackFreeTip,
              giftPackFreeLabel, giftPackFreeGet)

 private:
  bool isOpen_ = false;  // also while another screen covers it
  LivesPriceConfig::PriceConfig priceConfig_;
  Callback<> onAllLivesRefilled_, onMinLivesAvailable_, onHide_;
  State currentState_, told_;  // now, and as whoever waits knows it
  float sinceUpdate_ = 0;

  static State StateNow();
  void Update();
  void UpdateVisuals();
  void UpdateGiftPack();
};
