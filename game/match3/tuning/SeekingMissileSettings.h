// How missiles fly: along a large circle, a smaller one inside it, and then straight to the target.
#pragma once

#include "engine/base/FloatRange.h"
#include "game/match3/tuning/Eased.h"
#include "game/match3/tuning/GeneralSettings.h"
#include "game/match3/tuning/LightSlotSettings.h"

namespace QvMatch3 {

struct CurveParameters {
  Curve curve;
  FloatRange range;
  float duration = 0;

  FIELDS(curve, range, duration)

  float Evaluate(float time) const { return range.Lerp(Eased(curve, InverseLerp(0, duration, time))); }
};

struct SeekingMissileActionSettings {
  float bigRadiusNormalized = 0;  // in cells
  float radiusRatio = 0;          // of the small circle to the large one

  FloatRange altutudeScale{1, 1.5f};  // on the ground and at maxAltitude
  float maxAltitude = 1;
  float timeToMaxAltitude = 0.25f;
  float keepParticlesFor = 2;  // the trail, after the missile has landed

  // As parts of a full turn. Each flight has a t from 0 to 1, and takes the value at t from the first range,
  // and the value at 1 - t from the second.
  FloatRange bigExitDistanceRange;    // length of the arc on the large circle
  FloatRange smallExitDistanceRange;  // ideal length of the arc on the small one

  // Speed gained every 1/60 s, in cells a second.
  CurveParameters bigCircleAccelerationCurve, smallCircleAccelerationCurve, lineAccelerationCurve;

  // For experiments: each of these fixes one value.
  bool overrideStartPosition = false;
  Vector3 startPosition{0};
  bool overrideEndPosition = false;
  Vector3 endPosition{0};
  bool overrideBigAngle = false;
  int32_t bigAngle = 0;  // degrees
  bool overrideT = false;
  float t = 0;

  IntensityChange lightIntensityChange;  // of the target, from the start
  float hitLightIntensity = 0;
  float shockWaveOffset = 0.2f, shockWaveOffsetR1 = 0.1f;  // of the two rings around the target, in cells

  bool useCameraShakeOnLand = false;
  GeneralSettings::CameraShakeSettings cameraShake;
  bool useCameraShakeOnTakeOff = false;
  GeneralSettings::CameraShakeSettings takeOffCameraShake;

  FIELDS(bigRadiusNormalized, radiusRatio, altutudeScale, maxAltitude, timeToMaxAltitude, keepParticlesFor,
         bigExitDistanceRange, smallExitDistanceRange, bigCircleAccelerationCurve,
         smallCircleAccelerationCurve, lineAccelerationCurve, overrideStartPosition, startPosition,
         overrideEndPosition, endPosition, overrideBigAngle, bigAngle, overrideT, t, lightIntensityChange,
         hitLightIntensity, shockWaveOffset, shockWaveOffsetR1, useCameraShakeOnLand, cameraShake,
         useCameraShakeOnTakeOff, takeOffCameraShake)
};

struct ComboSeekingMissileActionSettings {
  float delay = 0.4f;  // between two missiles

  FIELDS(delay)
};

}  // namespace QvMatch3
