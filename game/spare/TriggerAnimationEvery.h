// Plays an animation repeatedly, with pauses of random length.
#pragma once

#include "engine/scene/Animator.h"
#include "game/Engine.h"

class TriggerAnimationEvery : public Component {
 public:
  float fromTime = 0, toTime = 0;  // the pause, in seconds
  float animationWait = 0;         // seconds reserved for the animation itself
  Ref<Animator> animator;
  std::string stateToPlay;

  void OnEnabled() override { Run(PlayForEver()); }

  FIELDS(fromTime, toTime, animationWait, animator, stateToPlay)

 private:
  Steps PlayForEver();
};
