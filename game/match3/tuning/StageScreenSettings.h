// The motions of the screens around a board: boards of one stage that slide in, the pointing hand, the
// flights after a win. The rules don't read them.
#pragma once

#include "engine/base/Curve.h"
#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct MultiLevelAnimationSettings {
  float durationPerScreen = 0;  // for each board of the stage
  Curve moveAnimationCurve;
  float initialDelay = 0;

  FIELDS(durationPerScreen, moveAnimationCurve, initialDelay)
};

struct TutorialHandSettings {
  float scaleHandFrom = 2, scaleHandTo = 1;
  float alphaHandFrom = 0, alphaHandTo = 1;
  float scaleInDuration = 0.5f;  // 0: it is there at once
  Curve scaleInCurve;
  float delayAfterScale = 0;
  float moveDuration = 2;
  Curve moveCurve;
  float waitOnDestination = 0;
  float fromAlphaMove = 1, toAlphaMove = 1;

  FIELDS(scaleHandFrom, scaleHandTo, alphaHandFrom, alphaHandTo, scaleInDuration, scaleInCurve,
         delayAfterScale, moveDuration, moveCurve, waitOnDestination, fromAlphaMove, toAlphaMove)
};

struct WinScreenSettings {
  float starTravelDuration = 1;
  float starRotationAngle = 760;  // degrees, at the end of its flight
  float starEndScale = 0;
  float backgroundFadeOutDuration = 0.5f;
  float coinTravelDuration = 0.75f;
  float coinEndScale = 0;
  int maxCoinsToAnimate = 100;

  FIELDS(starTravelDuration, starRotationAngle, starEndScale, backgroundFadeOutDuration, coinTravelDuration,
         coinEndScale, maxCoinsToAnimate)
};

}  // namespace QvMatch3
