// Asks the player which login provider to use, if there are several.
#pragma once

#include "engine/base/Callback.h"
#include "game/server/sync/Account.h"
#include "game/shell/UILayer.h"

class LoginProviderDialog : public Component, public IBackKeyListener {
 public:
  struct LoginResponse {
    bool isCancelled = false;
    LoginProvider loginProvider = LoginProvider::FacebookLogin;
  };

  void Show(Callback<LoginResponse> onComplete);  // onComplete must close the dialog

  void ButtonCallback_OnFacebookLogin();
  void ButtonCallback_OnAppleLogin();
  void ButtonCallback_OnCancel();
  void OnBackKey() override { ButtonCallback_OnCancel(); }

  HANDLERS(ButtonCallback_OnFacebookLogin, ButtonCallback_OnAppleLogin, ButtonCallback_OnCancel)

 private:
  Callback<LoginResponse> onComplete;
};
