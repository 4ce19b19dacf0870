// How a hammer swings.
#pragma once

#include "engine/base/FloatRange.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct HammerHitActionSettings {
  float timeWhenHammerHit = 0;
  float duration = 0;  // with the time in which it fades away
  FloatRange swing;    // from raised to struck, in degrees against the clock
  Curve swingCurve;    // over the time until it strikes

  FIELDS(timeWhenHammerHit, duration, swing, swingCurve)
};

}  // namespace QvMatch3
