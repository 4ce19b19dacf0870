// Evaluates a curve of the tuning. A curve that content leaves out is linear.
#pragma once

#include "engine/base/Curve.h"

namespace QvMatch3 {

inline float Eased(const engine::Curve& curve, float t) {
  return curve ? curve.Evaluate(t) : t;
}

}  // namespace QvMatch3
