// Bars above and below, as in the cinema: now one only looks.
#pragma once

#include "engine/ui/Group.h"
#include "game/Engine.h"

class WideAspectBars : public Component {
 public:
  Ref<Group> canvasGroup;
  float duration = 1;  // seconds, for coming and for going

  void AnimateShow();
  void AnimateHide();
  void Hide();

  void OnFrame() override;
  void OnDisabled() override { Hide(); }  // else they would hang there when the screen comes back

  FIELDS(canvasGroup, duration)

 private:
  float endAlpha_ = 0;
};
