// Plays an animation again and again, after pauses of random length.
#pragma once

#include "engine/scene/Animator.h"
#include "game/Engine.h"

class TriggerAnimationEvery : public Component {
 public:
  float fromTime = 0, toTime = 0;  // the pause, in seconds
  float animationWait = 0;         // how long the animation is left alone
  Ref<Animator> animator;
  std::string stateToPlay;

  void OnEnabled() override { Run(PlayForEver()); }

  FIELDS(fromTime, toTime, animationWait, animator, stateToPlay)

 private:
  Steps PlayForEver();
};
