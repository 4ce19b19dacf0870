// A prompt that waits for one tap: co_await prompt->DoWaitForTap().
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "engine/steps/Steps.h"
#include "game/Engine.h"

class UIWaitForTap : public Component {
 public:
  struct TapState {
    bool isTapped = false, isWaitingForTap = false;
    Callback<> onTap;

    void CallOnTap() const { onTap(); }
  };

  Ref<Object> tapContainer;  // its visible part

  Steps DoWaitForTap();
  void OnTap(Callback<> callback);
  void Hide();  // also stops waiting

  void ButtonCallback_OnTap();

  HANDLERS(ButtonCallback_OnTap)
  FIELDS(tapContainer)

 private:
  TapState tapState;
};
