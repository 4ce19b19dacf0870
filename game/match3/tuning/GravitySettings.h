// How pieces fall.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/FloatRange.h"

namespace QvMatch3 {

struct GravitySettings {
  float gravity = 0;                       // stored, not read
  float maxVelocity = 0;                   // cells a second
  FloatRange gravityRange;                 // cells a second, each second
  FloatRange minVelocityRange;             // the speed that a fall starts with
  float minTimeStoppedBeforeMatch = 0.1f;  // stored, not read

  FIELDS(gravity, maxVelocity, gravityRange, minVelocityRange, minTimeStoppedBeforeMatch)
};

}  // namespace QvMatch3
