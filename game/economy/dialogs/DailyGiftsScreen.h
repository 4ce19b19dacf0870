// The gifts of seven days. Today's gift can be taken as it is, or doubled by watching a video. A player who
// took it as it is can get it once more for a video.
#pragma once

#include "game/core/ComponentPool.h"
#include "game/economy/GiftsDefinitionDB.h"
#include "game/shell/UILayer.h"

class DailyGiftsScreen : public Component, public IBackKeyListener {
 public:
  ComponentPool smallGiftPanels, bigGiftPanels;  // six days in two columns, and the seventh
  Ref<Transform> scalingTransform;
  float screenSizePercent = 0.9f;  // the share of the screen that the cards may fill
  int padding = 1;                 // between the cards
  Ref<Transform> getButton, gotButton, watchVideoButton, getAgainButton;

  void Init();

  void ButtonCallback_OnGetButtonClick();
  void ButtonCallback_OnWatchVideoButtonClick() { GetRewardForVideo(); }
  void ButtonCallback_OnGetAgainButtonClick() { GetRewardForVideo(); }
  void ButtonCallback_OnBackgroundClick() { ButtonCallback_OnGetButtonClick(); }
  void ButtonCallback_OnHide();
  void OnBackKey() override { ButtonCallback_OnHide(); }

  void OnEnabled() override { Init(); }
  void OnFrame() override;

  HANDLERS(ButtonCallback_OnGetButtonClick, ButtonCallback_OnWatchVideoButtonClick,
           ButtonCallback_OnGetAgainButtonClick, ButtonCallback_OnBackgroundClick, ButtonCallback_OnHide)
  FIELDS(smallGiftPanels, bigGiftPanels, scalingTransform, screenSizePercent, padding, getButton, gotButton,
         watchVideoButton, getAgainButton)

 private:
  // The gift as it was promised when the video started: the video may end on another day.
  struct Promise {
    GiftsDefinition gifts;
    int index = 0;                         // of its card
    int claimed = 0;                       // number of days claimed before this one
    int64_t moment = Clock::LocalTicks();  // on the day that it belongs to
  };

  bool isGot_ = false;  // as currently shown

  static std::optional<Promise> TodaysGift();
  void GetRewardForVideo();
  static void GetReward(const Promise& promise, bool isForVideo, DailyGiftsScreen* screen);
  void ShowCards();
  void Hide(bool activateNextScreen);
};
