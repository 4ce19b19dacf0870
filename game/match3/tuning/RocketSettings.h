// How rockets fly.
#pragma once

#include "engine/base/FloatRange.h"
#include "game/match3/tuning/GeneralSettings.h"

namespace QvMatch3 {

// One half of a rocket, or of a rocket cross. Lengths are in cells.
struct FlyRocketPieceActionSettings {
  FloatRange speedRange;        // a second
  FloatRange accelerationTime;  // from and until when it gains speed
  Curve velocityChangeCurve;
  float timeScale = 1;

  float lightIntensity = 0.5f;  // stored, not read
  FloatRange lightIntensityRange{1.5f, 0.75f};
  float maxLightDistance = 6;  // from the start, where the light is weakest
  float lightDuration = 1;

  Vector3 scale{1};  // stored, not read
  Vector3 scaleMin{1}, scaleMax{1};

  float initialDisplace = 0;  // so far ahead it starts
  float initialDelay = 0;
  float additionalTimeToKeepLock = 0;  // nothing falls into a slot for so long after it was hit
  float keepParticlesFor = 2;          // the trail and its smoke, once the rocket has gone
  int32_t slotsOutside = 5;            // so far beyond the board it ends
  float shockWaveOffset = 0.02f;
  float timeAheadDestroy = 0;  // slots are hit so long before it gets there

  bool putBoltOnLastSlot = false;
  float boltDelay = 0;
  bool keepBaltsDistance = false;  // bolts stay as they are, instead of shrinking before the rocket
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
  float delayForDistance = 0.05f;  // for each row or column between it and the centre

  FIELDS(delayBetweenRowsAndColumns, delayForDistance)
};

}  // namespace QvMatch3
