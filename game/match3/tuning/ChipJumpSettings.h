// How powerups and pickups hop in place.
#pragma once

#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct ChipJumpSettings {
  Vector3 startOffset{0}, offset{0};  // at blend 0 and 1
  bool useStartScale = false;         // otherwise a hop starts at full size
  Vector3 startScale{1};
  Vector3 scale{0};
  float rotationAngle = 0;  // degrees

  float duration = 0;
  Curve animationCurve;  // without one the hop is linear
  float delay = 0;
  float delayPerX = 0;  // a wave across the board

  FIELDS(startOffset, offset, useStartScale, startScale, scale, rotationAngle, duration, animationCurve,
         delay, delayPerX)
};

}  // namespace QvMatch3
