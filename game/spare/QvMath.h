// Curves, eases and ranges.
#pragma once

#include "engine/base/CssCubicBezier.h"

namespace QvMath {

struct FloatRange {
  float min = 0, max = 0;

  float Clamp(float value) const { return value < min ? min : value > max ? max : value; }
};

}  // namespace QvMath
