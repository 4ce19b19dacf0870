// Covers all other screens while the player's progress is exchanged with the server. The wait is short: a
// quick synchronisation shows nothing, and a slow one continues in the background after a few seconds. A
// sign-in also continues if the player closes this screen.
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Image.h"
#include "game/Engine.h"
#include "game/server/sync/Account.h"
#include "game/server/sync/TakesProgress.h"
#include "game/shell/UILayer.h"

class SyncGameScreen : public Component, public IBackKeyListener, public TakesProgress {
 public:
  Ref<Object> look;                          // shown after a moment
  Ref<Image> fillImage;                      // the progress bar
  float shownAfter = 0.3f, longestSync = 4;  // seconds

  // onClosed is called when the screen has closed.
  void SynchronizeNow(Callback<> onClosed);

  void SignIn(const Account& account);
  void LoginToFacebook(const std::string& userId) { SignIn({LoginProvider::FacebookLogin, userId}); }
  void LoginToApple(const std::string& userId) { SignIn({LoginProvider::AppleLogin, userId}); }

  void OnFrame() override;
  void ButtonCallback_OnClose();
  void OnBackKey() override { ButtonCallback_OnClose(); }

  HANDLERS(ButtonCallback_OnClose)
  FIELDS(look, fillImage, shownAfter, longestSync)

 private:
  Runner action;
  Callback<> onClosed_;
  float shownFor_ = 0;

  void Show(Steps what);
  void Close();
  void SetFill(float part);
  Steps Synchronize();
  Steps ShowSignIn();
};
