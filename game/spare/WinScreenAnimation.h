// An animation over everything that tells when it is half over, so that the screens behind it can change
// unseen, and when it has ended.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Animator.h"
#include "game/Engine.h"

class WinScreenAnimation : public Component {
 public:
  Ref<Animator> animationAnimator;
  Ref<Transform> animationTransform;  // shown meanwhile
  std::string stateNameToPlay;
  float normalizedTimeOfMiddle = 0.5f;

  void ShowAnimation(Callback<> whenHalfOver, Callback<> whenOver);

  FIELDS(animationAnimator, animationTransform, stateNameToPlay, normalizedTimeOfMiddle)

 private:
  Callback<> onMiddle, onEnd;
  Runner animationEnumerator{*this};

  Steps WaitForEnd();
};
