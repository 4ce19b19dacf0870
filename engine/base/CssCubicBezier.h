// Eases as cubic Bezier curves from (0, 0) to (1, 1), given by their two inner points.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Maths.h"

namespace QvMath {

// t is clamped to 0..1.
inline engine::Vector2 CubicBezier(engine::Vector2 p0, engine::Vector2 p1, engine::Vector2 p2,
                                   engine::Vector2 p3, float t) {
  t = engine::Clamp01(t);
  float u = 1 - t;
  return u * u * u * p0 + 3 * u * u * t * p1 + 3 * u * t * t * p2 + t * t * t * p3;
}

struct CssCubicBezier {
  engine::Vector2 p1{0, 0}, p2{0, 0};

  CssCubicBezier() = default;
  CssCubicBezier(float x1, float y1, float x2, float y2) : p1(x1, y1), p2(x2, y2) {}

  // The height at the curve's own parameter t. It is not solved for x, so Linear gives 0.296875 at 0.25.
  float Eval(float t) const { return CubicBezier({0, 0}, p1, p2, {1, 1}, t).y; }

  bool operator==(const CssCubicBezier&) const = default;

  FIELDS(p1, p2)
};

namespace Ease {

inline const CssCubicBezier Linear{0.5f, 0.5f, 0.5f, 0.5f};
inline const CssCubicBezier EaseInSine{0.47f, 0, 0.745f, 0.715f};
inline const CssCubicBezier EaseOutSine{0.39f, 0.575f, 0.565f, 1};
inline const CssCubicBezier EaseInOutSine{0.445f, 0.05f, 0.55f, 0.95f};
inline const CssCubicBezier EaseInCubic{0.55f, 0.055f, 0.675f, 0.19f};
inline const CssCubicBezier EaseOutCubic{0.215f, 0.61f, 0.355f, 1};
inline const CssCubicBezier EaseInOutCubic{0.645f, 0.045f, 0.355f, 1};

}  // namespace Ease
}  // namespace QvMath
