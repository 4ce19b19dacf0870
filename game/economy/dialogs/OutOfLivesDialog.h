// Shows when the next life is due, and sells all missing lives. It opens when a stage can't start without a
// life, or from the display of lives at the top of a home.
//
// A gift pack with hours of unlimited lives is sold for money. Where nothing can be sold, the player gets it
// for watching three videos.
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
    int64_t timeToNextLife = 0, unlimitedLife = 0;  // remaining ticks

    bool canPlay() const { return lives > 0 || unlimitedLife > 0; }
  };

  Ref<Label> livesCountLabel, timeCountLabel, priceLabel, coinsLabel, unlimitedTimeCountLabel;
  Ref<Image> livesIcon;     // filled in proportion to the lives
  std::string priceFormat;  // a text key; the text has "{0}" for the price
  std::vector<Ref<Transform>> widgetsToHide;
  VisualStyleSet noLivesStyle, someLivesStyle, fullLivesStyle, unlimitedLivesStyle;

  // Parts of the gift pack's panel.
  Ref<RectTransform> giftPackBuy, giftPackBuyTip;    // for money
  Ref<RectTransform> giftPackFree, giftPackFreeTip;  // to get it for videos
  Ref<Label> giftPackFreeLabel;                      // the number of videos watched
  Ref<RectTransform> giftPackFreeGet;                // shown after the last video

  // Opens above the current screen. A refill from zero lives calls both onMinLivesAvailable and
  // onAllLivesRefilled. If both of them call Hide, continue only in the one whose Hide returned true.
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
  bool isOpen_ = false;  // also true while another screen covers it
  LivesPriceConfig::PriceConfig priceConfig_;
  Callback<> onAllLivesRefilled_, onMinLivesAvailable_, onHide_;
  State currentState_, told_;  // the current state, and the one last reported to the callbacks
  float sinceUpdate_ = 0;

  static State StateNow();
  void Update();
  void UpdateVisuals();
  void UpdateGiftPack();
};
