#include "game/spare/TriggerAnimationEvery.h"

#include "engine/base/Random.h"

Steps TriggerAnimationEvery::PlayForEver() {
  co_await NextFrame{};  // the first pause begins once the first frame is over
  for (;;) {
    float wait = Random::Looks().Range(fromTime, toTime);
    for (float time = 0; time <= wait;) time += co_await NextFrame{};
    if (animator) animator->Play(stateToPlay);
    for (float time = 0; time <= animationWait;) time += co_await NextFrame{};
  }
}
