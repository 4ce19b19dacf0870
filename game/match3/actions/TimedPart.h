// A part of an animation: so long, with a value that goes from 0 to 1.
//
//   co_await TimedPart(duration, [&](float t) { shown.alpha = t; });
#pragma once

#include "engine/base/Maths.h"
#include "engine/steps/Steps.h"
#include "game/Engine.h"

namespace QvMatch3 {

// It shows its first value at once, and its last one when the time is over. Whatever show refers to has to
// live as long as the sequence.
template <class Show>
Steps TimedPart(float duration, Show show) {
  for (float time = 0; time < duration; time += co_await NextFrame{}) show(InverseLerp(0, duration, time));
  show(1.0f);
}

}  // namespace QvMatch3
