// How a hammer swings.
#pragma once

#include "engine/base/FloatRange.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct HammerHitActionSettings {
  float timeWhenHammerHit = 0;
  float duration = 0;  // includes the time in which it fades
  FloatRange swing;    // from raised to struck, in degrees anticlockwise
  Curve swingCurve;    // evaluated over the time until it strikes

  FIELDS(timeWhenHammerHit, duration, swing, swingCurve)
};

}  // namespace QvMatch3
