// How the tutorial's hand moves (game/shell/TutorialHandController.h). A board's tuning contains these
// settings.
#pragma once

#include "engine/base/Curve.h"
#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct TutorialHandSettings {
  float scaleHandFrom = 2, scaleHandTo = 1;
  float alphaHandFrom = 0, alphaHandTo = 1;
  float scaleInDuration = 0.5f;  // 0: appears at once
  Curve scaleInCurve;
  float delayAfterScale = 0;
  float moveDuration = 2;
  Curve moveCurve;
  float waitOnDestination = 0;
  float fromAlphaMove = 1, toAlphaMove = 1;

  FIELDS(scaleHandFrom, scaleHandTo, alphaHandFrom, alphaHandTo, scaleInDuration, scaleInCurve,
         delayAfterScale, moveDuration, moveCurve, waitOnDestination, fromAlphaMove, toAlphaMove)
};

}  // namespace QvMatch3
