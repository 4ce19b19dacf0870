// How blasts spread, ring by ring. Their lights get weaker from the centre outward.
#pragma once

#include "engine/base/FloatRange.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct ExplosionActionSettings {
  float delay = 0.1f;           // after each ring
  float lightIntensity = 0.7f;  // stored, not read
  FloatRange lightIntensityRange{1.5f, 1};
  float lightDuration = 1;
  float maxLightDistance = 3;                                // in rings
  float shockWaveOffset = 0.02f, shockWaveOffsetR1 = 0.01f;  // of the two rings around the blast, in cells
  bool useSecondaryDelay = false;
  float secondaryDelay = 0;  // after all rings but the first
  bool useCameraShake = false;

  FIELDS(delay, lightIntensity, lightIntensityRange, lightDuration, maxLightDistance, shockWaveOffset,
         shockWaveOffsetR1, useSecondaryDelay, secondaryDelay, useCameraShake)
};

struct CrossExplosionActionSettings {
  float delay = 0.1f;           // before each ring
  float lightIntensity = 0.7f;  // stored, not read
  FloatRange lightIntensityRange{1.5f, 1};
  float maxLightDistance = 3;  // stored, not read: every slot gets the light of the centre
  float lockReleaseDelay = 0;
  float shockWaveOffset = 0.05f;

  FIELDS(delay, lightIntensity, lightIntensityRange, maxLightDistance, lockReleaseDelay, shockWaveOffset)
};

}  // namespace QvMatch3
