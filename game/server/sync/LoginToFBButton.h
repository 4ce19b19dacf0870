// The button that signs the player in: it asks the login provider, and then opens the sync screen. It is
// visible only if there is a server and a login provider.
#pragma once

#include "game/server/sync/LoginProviderDialog.h"
#include "game/server/sync/SocialProviders.h"

class LoginToFBButton : public Component {
 public:
  bool isForNewcomers = false;  // hidden once a signed-in player has passed a stage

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
