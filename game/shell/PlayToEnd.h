// Plays a state of an animation. Ends when the state is over, or when another one is played.
#pragma once

#include "engine/scene/Animator.h"
#include "game/Engine.h"

inline Steps PlayToEnd(Ref<Animator> animator, std::string state) {
  if (animator) animator->Play(state);
  while (animator && animator->state() == state && animator->normalizedTime() < 1) co_await NextFrame{};
}
