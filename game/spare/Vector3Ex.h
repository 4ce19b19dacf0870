// Additional functions for points: a smooth curve through several points, and a changed height.
#pragma once

#include "engine/base/Maths.h"
#include "game/Engine.h"

namespace Vector3Ex {

// The point between p2 and p3 on the smooth curve through all four points, for t from 0 to 1.
inline Vector3 CatmullRomLerp(Vector3 p1, Vector3 p2, Vector3 p3, Vector3 p4, float t) {
  t = Clamp01(t);
  float t2 = t * t, t3 = t2 * t;
  return 0.5f *
         ((2 * t2 - t3 - t) * p1 + (3 * t3 - 5 * t2 + 2) * p2 + (t + 4 * t2 - 3 * t3) * p3 + (t3 - t2) * p4);
}

inline Vector3 OnGround(Vector3 vector, float y = 0) {
  return {vector.x, y, vector.z};
}

}  // namespace Vector3Ex
