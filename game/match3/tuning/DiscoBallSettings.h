// How a disco ball shakes its pieces, and how two of them clear the board.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/FloatRange.h"
#include "game/Engine.h"
#include "game/match3/tuning/GeneralSettings.h"
#include "game/match3/tuning/SpriteSortingSettings.h"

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

// The balls whirl around each other while lightning strikes one colour after the other. Then they burst.
struct DoubleDiscoBallSettings {
  float duration = 1.5f;        // until they burst
  float lightningDuration = 1;  // from the first piece that it strikes to the last
  float turns = 2.5f;
  float distance = 0.6f;         // from the middle, in cells; in the end they meet there
  float durationToRise = 0.25f;  // time to get there from where they were released
  float scale = 1.6f;            // their final size
  float brightness = 1.4f;
  SpriteSortingSettings sorting;
  GeneralSettings::CameraShakeSettings cameraShake;

  FIELDS(duration, lightningDuration, turns, distance, durationToRise, scale, brightness, sorting,
         cameraShake)
};

}  // namespace QvMatch3
