#include "game/shell/TriggerAnimationEvery.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"

Steps TriggerAnimationEvery::PlayForEver() {
  for (;;) {
    float wait = Random::Looks().Range(fromTime, toTime);
    for (float t = 0; t <= wait;) {
      t += Clock::FrameTime();
      co_await NextFrame{};
    }
    if (animator) animator->Play(stateToPlay);
    for (float t = 0; t <= animationWait;) {
      t += Clock::FrameTime();
      co_await NextFrame{};
    }
  }
}
