// How the board shows what a powerup will do while a finger is on it.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/FloatRange.h"
#include "game/Engine.h"

namespace QvMatch3 {

// The tuning has one record for missiles and bombs, one for rockets, and one for crosses.
struct PowerupAffectorSettings {
  float minAffectorDuration = 0.25f;  // minimum preview time; all powerups use the value for missiles
  float outDuration = 0.1f;           // time for a bolt to reach its end
  float angleSpeed = 100;             // of the shaking
  float phaseOffsetMult = 1;
  float amplitude = 0.05f;

  FIELDS(minAffectorDuration, outDuration, angleSpeed, phaseOffsetMult, amplitude)
};

// For disco balls.
struct DiscoBallAffectorSettings {
  float displacePull = 10;
  float angleSpeed = 100;
  float phaseOffsetMult = 1;
  float amplitude = 0.05f;
  float originScale = 2;           // stored, not read
  float lightIntensity = 0;        // of the slots that it will hit
  FloatRange lightIntensityRange;  // stored, not read
  float timeToFullIntensity = 0;
  Curve intensityCurve;
  bool lockLine = false;            // stored, not read
  float durationToGetClose = 0.2f;  // the other piece glides towards the ball ...
  float maxScale = 1.1f;            // ... which grows to this
  float normalizedClosePosition = 0.5f;
  float outDuration = 0.2f;       // time for a bolt to reach its end
  float minDuration = 0.75f;      // minimum time of a preview
  float delayTime = 0.5f;         // from the first bolt to the last
  float activationDelay = 0.05f;  // from one new powerup to the next, when they go off

  FIELDS(displacePull, angleSpeed, phaseOffsetMult, amplitude, originScale, lightIntensity,
         lightIntensityRange, timeToFullIntensity, intensityCurve, lockLine, durationToGetClose, maxScale,
         normalizedClosePosition, outDuration, minDuration, delayTime, activationDelay)
};

// For two powerups that will be combined.
struct CombineChipAffectorSettings {
  float durationToGetClose = 0.2f;
  float maxScale = 1.2f;
  float normalizedClosePosition = 0.5f;

  FIELDS(durationToGetClose, maxScale, normalizedClosePosition)
};

// Not read by the game, but stored tunings contain them.
struct UnusedAffectorSettings {
  float maxDistance = 10;
  FloatRange displaceRange{0, 1};
  Curve displaceCurve;
  float displacePull = 10;
  float angleSpeed = 100;
  float phaseOffsetMult = 1;
  float amplitude = 0.05f;
  float originScale = 2;
  float lightIntensity = 1;
  float distanceDelay = 0.05f;
  FloatRange lightIntensityRange;
  float maxLightDistance = 5;
  float timeToFullIntensity = 0;
  Curve intensityCurve;
  bool lockLine = false;
  FloatRange scaleRange{1, 0.5f};
  float orthoScaleInfluence = 0.25f;

  FIELDS(maxDistance, displaceRange, displaceCurve, displacePull, angleSpeed, phaseOffsetMult, amplitude,
         originScale, lightIntensity, distanceDelay, lightIntensityRange, maxLightDistance,
         timeToFullIntensity, intensityCurve, lockLine, scaleRange, orthoScaleInfluence)
};

struct MoveFromLineAffectorSettings : UnusedAffectorSettings {
  float affectedOrtho = 1;

  FIELDS_WITH(UnusedAffectorSettings, affectedOrtho)
};

struct ExplosionAffectorSettings : UnusedAffectorSettings {
  int32_t radius = 2;

  ExplosionAffectorSettings() { orthoScaleInfluence = 0.2f; }

  FIELDS_WITH(UnusedAffectorSettings, radius)
};

}  // namespace QvMatch3
