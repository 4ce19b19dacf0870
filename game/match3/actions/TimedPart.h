// A part of an animation with a fixed duration. `show` gets a value that goes from 0 to 1.
//
//   co_await TimedPart(duration, [&](float t) { shown.alpha = t; });
#pragma once

#include "engine/base/Maths.h"
#include "engine/steps/Steps.h"
#include "game/Engine.h"

namespace QvMatch3 {

// `show` is called at once with the first value, and with the last one when the time is over. Everything that
// it refers to must live as long as the sequence.
template <class Show>
Steps TimedPart(float duration, Show show) {
  for (float time = 0; time < duration; time += co_await NextFrame{}) show(InverseLerp(0, duration, time));
  show(1.0f);
}

}  // namespace QvMatch3
