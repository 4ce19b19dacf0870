#include "engine/base/Curve.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Maths.h"

namespace engine {

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue) {
  float slope = toTime == fromTime ? 0 : (toValue - fromValue) / (toTime - fromTime);
  return {{{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}}};
}

Curve Curve::EaseInOut(float fromTime, float fromValue, float toTime, float toValue) {
  return {{{fromTime, fromValue}, {toTime, toValue}}};
}

float Curve::Evaluate(float time) const {
  if (keys.empty()) return Clamp01(time);
  if (time <= keys.front().time) return keys.front().value;
  if (time >= keys.back().time) return keys.back().value;

  auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
  const Key &a = next[-1], &b = *next;
  if (std::isinf(a.out) || std::isinf(b.in)) return a.value;  // a step

  float span = b.time - a.time, t = (time - a.time) / span;
  float t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * span * a.out +  //
         (3 * t2 - 2 * t3) * b.value + (t3 - t2) * span * b.in;
}

}  // namespace engine
