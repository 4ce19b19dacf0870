// A sign-in without a real login provider: the player types a name, which identifies the account. The dialog
// says that it is only for trying out.
#pragma once

#include "engine/ui/TextField.h"
#include "game/server/sync/SocialProviders.h"
#include "game/shell/UILayer.h"

class TrialSignIn : public Component, public IBackKeyListener {
 public:
  Ref<TextField> field;

  void Show(Callback<FBLoginResponse> onComplete);

  void ButtonCallback_OnSignIn();
  void ButtonCallback_OnCancel();
  void OnBackKey() override { ButtonCallback_OnCancel(); }

  HANDLERS(ButtonCallback_OnSignIn, ButtonCallback_OnCancel)
  FIELDS(field)

 private:
  Callback<FBLoginResponse> onComplete_;

  void Answer(const FBLoginResponse& response);
};

class TrialProvider : public IFacebookProvider {
 public:
  void Login(const FBLoginParams& how) override;
  bool IsInitialized() const override { return true; }
  bool DoesAnswer() const override { return true; }
};
