// How rockets fly.
#pragma once

#include "engine/base/FloatRange.h"
#include "game/match3/tuning/GeneralSettings.h"

namespace QvMatch3 {

// One half of a rocket, or of a rocket cross. Lengths are in cells.
struct FlyRocketPieceActionSettings {
  FloatRange speedRange;        // cells a second
  FloatRange accelerationTime;  // when it starts and stops gaining speed
  Curve velocityChangeCurve;
  float timeScale = 1;

  float lightIntensity = 0.5f;  // stored, not read
  FloatRange lightIntensityRange{1.5f, 0.75f};
  float maxLightDistance = 6;  // distance from the start at which the light is weakest
  float lightDuration = 1;

  Vector3 scale{1};  // stored, not read
  Vector3 scaleMin{1}, scaleMax{1};

  float initialDisplace = 0;  // how far ahead it starts
  float initialDelay = 0;
  float additionalTimeToKeepLock = 0;  // how long nothing falls into a slot after it was hit
  float keepParticlesFor = 2;          // the trail and its smoke, after the rocket has gone
  int32_t slotsOutside = 5;            // how far beyond the board it flies
  float shockWaveOffset = 0.02f;
  float timeAheadDestroy = 0;  // how long before the rocket arrives a slot is hit

  bool putBoltOnLastSlot = false;
  float boltDelay = 0;
  bool keepBaltsDistance = false;  // bolts keep their length, instead of shrinking ahead of the rocket
  float minBoltDuration = 0;

  bool useCameraShake = false;
  GeneralSettings::CameraShakeSettings cameraShake;

  FIELDS(speedRange, accelerationTime, velocityChangeCurve, timeScale, lightIntensity, lightIntensityRange,
         maxLightDistance, lightDuration, scale, scaleMin, scaleMax, initialDisplace, initialDelay,
         additionalTimeToKeepLock, keepParticlesFor, slotsOutside, shockWaveOffset, timeAheadDestroy,
         putBoltOnLastSlot, boltDelay, keepBaltsDistance, minBoltDuration, useCameraShake, cameraShake)
};

struct FlyCrossRocketActionSettings {
  float delayBetweenRowsAndColumns = 0.3f;
  float delayForDistance = 0.05f;  // for each row or column between a line and the centre

  FIELDS(delayBetweenRowsAndColumns, delayForDistance)
};

}  // namespace QvMatch3
