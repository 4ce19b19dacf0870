// How something squashes and stretches when it is hit.
#pragma once

#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct WobbleSettings {
  float startScale = 0.8f, endScale = 1;  // at curve values 0 and 1
  bool directDriveScaleCurve = false;     // the curve gives the scale itself
  Curve scaleCurve;
  float duration = 0;

  FIELDS(startScale, endScale, directDriveScaleCurve, scaleCurve, duration)
};

}  // namespace QvMatch3
