// Lies over everything while the player's progress comes from the server, or goes there. Nobody waits long:
// what is there at once is not seen to come, and a synchronisation that takes more than some seconds goes on
// behind. So does a sign-in that the player has left.
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Image.h"
#include "game/Engine.h"
#include "game/server/sync/Account.h"
#include "game/server/sync/TakesProgress.h"
#include "game/shell/UILayer.h"

class SyncGameScreen : public Component, public IBackKeyListener, public TakesProgress {
 public:
  Ref<Object> look;                          // switched on when it takes longer
  Ref<Image> fillImage;                      // how far it is
  float shownAfter = 0.3f, longestSync = 4;  // seconds

  // Tells when it has gone again.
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
