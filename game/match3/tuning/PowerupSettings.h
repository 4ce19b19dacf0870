// How powerups appear on the board: from a match, in place of a piece, or carried to a slot.
#pragma once

#include "engine/base/Fields.h"
#include "game/Engine.h"
#include "game/match3/tuning/SpriteSortingSettings.h"

namespace QvMatch3 {

struct CreatePowerupActionSettings {
  // The pieces of the match, which fly into the new powerup.
  bool useParticles = false;
  float chipStartScale = 0, chipEndScale = 0;
  float chipStartAlpha = 0, chipEndAlpha = 0;
  float durationForChip = 0;
  float durationForGoalMin = 0, durationForGoalMax = 1;  // stored, not read
  Curve positionCurve;
  float lightIntensity = 0.4f, lightDuration = 1;
  float goalDelay = 0.1f;  // between one piece and the next, when they fly on to a goal
  bool skipScale = false;

  // The powerup.
  float delayForPowerup = 0;
  float durationForPowerup = 0;
  Curve powerupCurve;
  float startScale = 2, startAlpha = 0.5f;
  int32_t lightRadius = 1;
  float powerupLigtIntensity = 1;
  float additionalKeepLock = 0.3f;   // how much longer its slot stays locked
  float holdGravityDuration = 0.4f;  // for the slots that the pieces left

  FIELDS(useParticles, chipStartScale, chipEndScale, chipStartAlpha, chipEndAlpha, durationForChip,
         durationForGoalMin, durationForGoalMax, positionCurve, lightIntensity, lightDuration, goalDelay,
         skipScale, delayForPowerup, durationForPowerup, powerupCurve, startScale, startAlpha, lightRadius,
         powerupLigtIntensity, additionalKeepLock, holdGravityDuration)
};

struct PlacePowerupActionSettings {
  float delayBetweenPowerups = 0.5f;  // for the boosters at the start
  float durationForPowerup = 1;
  Curve powerupCurve;
  float startScale = 2, startAlpha = 0;
  float normalizedTimeForParticles = 0;  // when its effect shows a second time

  FIELDS(delayBetweenPowerups, durationForPowerup, powerupCurve, startScale, startAlpha,
         normalizedTimeForParticles)
};

// For actions that carry something across the board.
struct CarrySettings {
  SpriteSortingSettings sortingLayer, sortingLayerFly;
  float travelDuration = 1;
  Curve travelCurve;
  float startScale = 0.5f, scaleUpScale = 1;
  float scaleUpDuration = 1;
  Curve scaleUpCurve;
  Curve rotationCurve;  // stored, not read

  FIELDS(sortingLayer, sortingLayerFly, travelDuration, travelCurve, startScale, scaleUpScale,
         scaleUpDuration, scaleUpCurve, rotationCurve)
};

struct AnimateCarryPieceSettings : CarrySettings {
  float bombDuration = 0;  // time to rise from the hat
  Curve bombCurve;
  float distanceWithMagicHat = 0;

  FIELDS_WITH(CarrySettings, bombDuration, bombCurve, distanceWithMagicHat)
};

}  // namespace QvMatch3
