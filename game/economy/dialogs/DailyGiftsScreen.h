// The gifts of seven days. Today's is taken once: as it is, or doubled for a video. Who took it as it is gets
// it once more for a video.
#pragma once

#include "game/core/ComponentPool.h"
#include "game/economy/GiftsDefinitionDB.h"
#include "game/shell/UILayer.h"

class DailyGiftsScreen : public Component, public IBackKeyListener {
 public:
  ComponentPool smallGiftPanels, bigGiftPanels;  // for six days in two columns, and for the seventh
  Ref<Transform> scalingTransform;
  float screenSizePercent = 0.9f;  // that the cards may fill
  int padding = 1;                 // between them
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
  // A day's gift, as it was promised: the video may end on another day.
  struct Promise {
    GiftsDefinition gifts;
    int index = 0;                         // its card
    int claimed = 0;                       // how many days have been claimed before this one
    int64_t moment = Clock::LocalTicks();  // of the day that it is for
  };

  bool isGot_ = false;  // as it is shown

  static std::optional<Promise> TodaysGift();
  void GetRewardForVideo();
  static void GetReward(const Promise& promise, bool isForVideo, DailyGiftsScreen* screen);
  void ShowCards();
  void Hide(bool activateNextScreen);
};
