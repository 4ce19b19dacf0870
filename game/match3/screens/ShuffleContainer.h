// The banner that is shown while a board without a move gets new colours. The tuning sets how long the board
// waits for it (boardAnimationSettings), and the banner's animation has to fit that.
#pragma once

#include "engine/scene/Animator.h"
#include "game/Engine.h"

namespace QvMatch3 {

class ShuffleContainer : public Component {
 public:
  Ref<Animator> animator;  // with the states InitialState, InAnimation and OutAnimation

  void Reset();

  // Each ends with its animation. Another component must run them, because the banner itself is inactive
  // before and after.
  Steps DoShow();
  Steps DoHide();

  FIELDS(animator)
};

}  // namespace QvMatch3
