// Bars above and below, as in the cinema, while the player only watches.
#pragma once

#include "engine/ui/Group.h"
#include "game/Engine.h"

class WideAspectBars : public Component {
 public:
  Ref<Group> canvasGroup;
  float duration = 1;  // seconds for fading in, and for fading out

  void AnimateShow();
  void AnimateHide();
  void Hide();

  void OnFrame() override;
  void OnDisabled() override { Hide(); }  // otherwise they would be there when the screen comes back

  FIELDS(canvasGroup, duration)

 private:
  float endAlpha_ = 0;
};
