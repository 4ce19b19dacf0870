// The screen after a won stage. It celebrates, offers more coins for a video, and waits for a tap. Then the
// home is shown again, and the star and the coins fly to its panel while everything else fades out.
//
// It is in front of all other screens, and is shown by being activated, not by the navigation. The won coins
// are already in the wallet when it opens. Only rewards for videos and advertisements are added here.
#pragma once

#include "engine/scene/Animator.h"
#include "engine/ui/Group.h"
#include "engine/ui/Slider.h"
#include "game/economy/dialogs/CurrencyPanel.h"
#include "game/match3/screens/IWonStage.h"
#include "game/match3/screens/WinScreenCoins.h"
#include "game/match3/screens/WinScreenStar.h"
#include "game/shell/UILayer.h"
#include "game/shell/UIWaitForTap.h"

namespace QvMatch3 {

class WinScreen : public Component, public IBackKeyListener {
 public:
  struct InitArguments {
    int64_t baseStageWonCoins = 0, additionalCoins = 0;
    int64_t previousCoins = 0, previousStars = 0;  // in the wallet, before the stage was won
    int64_t currentStars = 0;                      // shown at the end
    Callback<> onComplete;                         // called when this is hidden
    Callback<> onMiddle;                           // called when the player has tapped; shows the home
    IWonStage* game = nullptr;                     // the stage behind this screen; may be null
    Ref<CurrencyPanel> currencyPanel;
    Ref<Transform> starRect, coinRect;  // where both fly to

    int64_t coinsWon() const { return baseStageWonCoins + additionalCoins; }
  };

  Ref<UIWaitForTap> tapToContinue;
  std::vector<Ref<Group>> thingsTofadeAtEnd;
  std::vector<Ref<Object>> thingsToHideAtEnd;
  Ref<WinScreenStar> star;
  Ref<WinScreenCoins> coins;
  Ref<Animator> normalAnimationContainer;  // the entrance
  float minTimeBeforeCanTap = 1;

  Ref<Object> WatchVideo;  // the whole offer
  Ref<Slider> WatchVideoSlider;
  Ref<Label> WatchVideoLevel, WatchVideoEarn;

  void Show(InitArguments arguments);
  void Hide();

  void ButtonCallback_OnTap() { tapToContinue->ButtonCallback_OnTap(); }
  void OnWatchVideoClick();
  void OnBackKey() override { ButtonCallback_OnTap(); }

  static int GetWatchVideoLevel(float sliderValue);  // the multiplier at that place of the slider

  void OnEnabled() override;
  void OnFrame() override;

  HANDLERS(ButtonCallback_OnTap, OnWatchVideoClick)
  FIELDS(tapToContinue, thingsTofadeAtEnd, thingsToHideAtEnd, star, coins, normalAnimationContainer,
         minTimeBeforeCanTap, WatchVideo, WatchVideoSlider, WatchVideoLevel, WatchVideoEarn)

 private:
  InitArguments initArguments;
  Runner animationEnum{*this};
  int adclickedReward = 0;      // coins for a click on the advertisement
  int64_t rewradCoins = 0;      // for videos
  bool isSliderEnable = false;  // the slider moves, and a video may be started
  bool isSliderRight = true;
  int shownLevel = 0;

  void Init();
  void ShowAdvertisement();
  void OnAdvertisementClicked();
  Steps DoPlainAnimation();
  Steps DoEnd();
  int64_t AllCoins() const;  // of this win, with all rewards
  CurrencyDisplay* DisplayFor(CurrencyType type) const;

  void MoveSlider(float time);
  void ShowLevel();
  Steps ShowVideo(int64_t reward);
  void OnVideoPaid(int64_t reward);
};

}  // namespace QvMatch3
