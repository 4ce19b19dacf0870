// Gives coins for watching a video.
#pragma once

#include "engine/base/Callback.h"
#include "game/shell/UILayer.h"

class FreeCoinsDialog : public Component, public IBackKeyListener {
 public:
  int coinsEarn = 0;  // for each video

  // Replaces the top screen, which returns afterwards. With isModal it opens above that screen instead.
  void Show(Callback<> onHide, bool isModal = false);
  void Hide();

  void ButtonCallback_OnWatchVideo();
  void ButtonCallback_OnHide();
  void OnBackKey() override { ButtonCallback_OnHide(); }

  HANDLERS(ButtonCallback_OnWatchVideo, ButtonCallback_OnHide)
  FIELDS(coinsEarn)

 private:
  Callback<> onHide_;
};
