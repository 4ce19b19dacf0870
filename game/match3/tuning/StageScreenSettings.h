// Animations of the screens around a board: the boards of one stage that slide in, and the things that fly
// after a win. The rules don't read them.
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
