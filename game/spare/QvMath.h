// A range of numbers. The curves and eases of QvMath come from engine/base/CssCubicBezier.h.
#pragma once

#include "engine/base/CssCubicBezier.h"

namespace QvMath {

struct FloatRange {
  float min = 0, max = 0;

  float Clamp(float value) const { return value < min ? min : value > max ? max : value; }
};

}  // namespace QvMath
