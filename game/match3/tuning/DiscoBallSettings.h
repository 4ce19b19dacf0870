// How a disco ball shakes what it takes.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/FloatRange.h"
#include "game/Engine.h"
#include "game/match3/tuning/GeneralSettings.h"

namespace QvMatch3 {

struct DiscoBallDestroyActionSettings {
  FloatRange amplitudeRange;  // in cells
  float angleSpeed = 0;       // 1 is nine shakes a second
  float delayBetweenAffectedSlots = 0.2f;
  float initialShakeTime = 0.5f;
  float shakeTimeForSlot = 0.5f;
  float minTotalDuration = 2;
  float touchSlotLightIntensity = 0.6f;
  float shockWaveOffset = 0.2f;
  bool useCameraShake = false;
  GeneralSettings::CameraShakeSettings cameraShake;

  FIELDS(amplitudeRange, angleSpeed, delayBetweenAffectedSlots, initialShakeTime, shakeTimeForSlot,
         minTotalDuration, touchSlotLightIntensity, shockWaveOffset, useCameraShake, cameraShake)
};

}  // namespace QvMatch3
