// The banner that is seen while a board without a move gets new colours. How long the board waits for it
// stands in the tuning (boardAnimationSettings); its animation is made to fit.
#pragma once

#include "engine/scene/Animator.h"
#include "game/Engine.h"

namespace QvMatch3 {

class ShuffleContainer : public Component {
 public:
  Ref<Animator> animator;  // with the states InitialState, InAnimation and OutAnimation

  void Reset();

  // Both end with their animation. Whoever runs them is not the banner itself, which is inactive before and
  // after.
  Steps DoShow();
  Steps DoHide();

  FIELDS(animator)
};

}  // namespace QvMatch3
