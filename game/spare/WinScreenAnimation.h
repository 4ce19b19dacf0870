// An animation in front of everything. It reports when it is half over, so that the screens behind it can
// change unseen, and when it has ended.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Animator.h"
#include "game/Engine.h"

class WinScreenAnimation : public Component {
 public:
  Ref<Animator> animationAnimator;
  Ref<Transform> animationTransform;  // visible during the animation
  std::string stateNameToPlay;
  float normalizedTimeOfMiddle = 0.5f;

  void ShowAnimation(Callback<> whenHalfOver, Callback<> whenOver);

  FIELDS(animationAnimator, animationTransform, stateNameToPlay, normalizedTimeOfMiddle)

 private:
  Callback<> onMiddle, onEnd;
  Runner animationEnumerator{*this};

  Steps WaitForEnd();
};
