// Asks whether the player accepts the terms. Its callback closes it.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "game/Engine.h"

class TermsOfServiceDialog : public Component {
 public:
  // Ends when they are accepted, now or long ago. Who declines leaves the game.
  static Steps Accept();

  void Show(Callback<bool> onComplete);

  void ButtonCallback_OnOK();
  void ButtonCallback_OnCancel();
  void ButtonCallback_OnTermsOfService();
  void ButtonCallback_OnPrivacyPolicy();

  HANDLERS(ButtonCallback_OnOK, ButtonCallback_OnCancel, ButtonCallback_OnTermsOfService,
           ButtonCallback_OnPrivacyPolicy)

 private:
  Callback<bool> onComplete;
};
