// Asks whether the player accepts the terms. The callback must close the dialog.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "game/Engine.h"

class TermsOfServiceDialog : public Component {
 public:
  // Ends once the terms are accepted, now or at an earlier start. If the player declines, the game quits.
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
