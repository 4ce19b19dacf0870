// The button that signs the player in, from his tap to the sync screen. It is there when somebody can say who
// he is.
#pragma once

#include "game/server/sync/LoginProviderDialog.h"
#include "game/server/sync/SocialProviders.h"

class LoginToFBButton : public Component {
 public:
  bool isForNewcomers = false;  // gone once somebody is signed in who has won anything

  static bool IsOffered();

  void OnEnabled() override;
  void OnFrame() override;

  void ButtonCallback_OnButtonPress();

  HANDLERS(ButtonCallback_OnButtonPress)
  FIELDS(isForNewcomers)

 private:
  void LoginTo(LoginProvider provider);
  void OnFacebookAnswer(FBLoginResponse response);
  void OnAppleAnswer(IAppleSignInProvider::SignInResponse response);
};
