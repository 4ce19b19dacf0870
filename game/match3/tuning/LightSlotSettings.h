// How slots glow.
#pragma once

#include "engine/base/CssCubicBezier.h"
#include "engine/base/Fields.h"
#include "engine/base/FloatRange.h"

namespace QvMatch3 {

// A light that grows or fades for a while.
struct IntensityChange {
  float delay = 0;
  FloatRange intensityRange;  // at the start and at the end
  QvMath::CssCubicBezier easeCurve;
  float duration = 0;

  FIELDS(delay, intensityRange, easeCurve, duration)

  float Intensity(float t) const { return intensityRange.Lerp(easeCurve.Eval(t)); }
};

struct LightSlotSettings {
  float lightFadeoutSpeed = 2;  // stored, not read
  float maxIntensity = 2;       // the sum that is shown as full light
  IntensityChange fadeOut;

  FIELDS(lightFadeoutSpeed, maxIntensity, fadeOut)
};

}  // namespace QvMatch3
