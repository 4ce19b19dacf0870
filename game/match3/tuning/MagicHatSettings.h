// How a figure rises out of a magic hat.
#pragma once

#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct MagicHatSettings {
  float durationForBunnyUp = 0;
  Vector3 bunnyOffsetIn{0}, bunnyOffsetOut{0};
  Vector3 bunnyScaleIn{0}, bunnyScaleOut{0};
  Curve positionCurve, scaleCurve;
  float delayUp = 0;

  FIELDS(durationForBunnyUp, bunnyOffsetIn, bunnyOffsetOut, bunnyScaleIn, bunnyScaleOut, positionCurve,
         scaleCurve, delayUp)
};

}  // namespace QvMatch3
