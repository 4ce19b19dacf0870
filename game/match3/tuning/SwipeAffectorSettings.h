// How a match is shown before it is destroyed: under the finger, and in cascades.
#pragma once

#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct SwipeAffectorSettings {
  float upScale = 1.2f;
  float createPowerupScale = 1;
  float pullOffset = 0;
  bool offsetTillMoveEnd = false;
  float moveDuration = 0.1f;
  Curve moveCurve;
  float brightness = 1;
  float angleSpeed = 100;
  float phaseOffsetMult = 1;
  float amplitude = 0.05f;
  float minAffectorDuration = 0.5f;  // also for matches without a swap
  bool ignoreBoltsWithoutPowerup = false;
  bool hasMaxAffectorDuration = false;
  float maxMaxAffectorDuration = 0.1f;
  float minAutoMatchDuration = 0.15f;  // stored, not read
  float minAffectorDurationPowerup = 0.5f;
  float minAffectorDurationMix = 0.5f;
  float lightIntensity = 0;      // stored, not read
  float shockWaveOffset = 0.1f;  // stored, not read
  bool useParticles = false;     // stored, not read
  bool autoMatchesProduceLighting = false;
  float activeGoalUpScale = 1.4f;  // stored, not read
  bool useAutoMatchDuration = false;
  float autoMatchDuration = 0.5f;
  float scaleDuration = 0;  // time for the pieces to reach their scale and brightness

  FIELDS(upScale, createPowerupScale, pullOffset, offsetTillMoveEnd, moveDuration, moveCurve, brightness,
         angleSpeed, phaseOffsetMult, amplitude, minAffectorDuration, ignoreBoltsWithoutPowerup,
         hasMaxAffectorDuration, maxMaxAffectorDuration, minAutoMatchDuration, minAffectorDurationPowerup,
         minAffectorDurationMix, lightIntensity, shockWaveOffset, useParticles, autoMatchesProduceLighting,
         activeGoalUpScale, useAutoMatchDuration, autoMatchDuration, scaleDuration)
};

}  // namespace QvMatch3
