// How pieces vanish, and how long what is about to go is held and shown.
#pragma once

#include "engine/base/Fields.h"
#include "game/Engine.h"
#include "game/match3/tuning/SpriteSortingSettings.h"

namespace QvMatch3 {

// What all ways of vanishing have in common.
struct VanishSettings {
  float duration = 0;
  Curve animationCurve;
  float fromScale = 2, toScale = 1;
  float fromAlpha = 1, toAlpha = 1;
  bool holdGravityOnChip = false;  // nothing falls through the piece at first
  float holdGravityDuration = 0;

  FIELDS(duration, animationCurve, fromScale, toScale, fromAlpha, toAlpha, holdGravityOnChip,
         holdGravityDuration)
};

struct DestroyChipActionSettings : VanishSettings {
  bool useChipAnimation = false;  // the piece's own, on top of these scales
  float lightIntensity = 0.6f;
  float brightness = 1;
  bool useRocketDestroySettings = false;  // what a rocket hits has a record of its own

  FIELDS_WITH(VanishSettings, useChipAnimation, lightIntensity, brightness, useRocketDestroySettings)
};

struct DestroyChipActionExplosionSettings : VanishSettings {
  float lightIntensity = 0.6f;
  bool useParticles = false;
  float distance = 10;  // it is thrown so far, in cells
  bool useScaleCurve = false;
  Curve scaleCurve;
  SpriteSortingSettings sorting;

  FIELDS_WITH(VanishSettings, lightIntensity, useParticles, distance, useScaleCurve, scaleCurve, sorting)
};

struct DestroyChipActionGrowSettings : VanishSettings {
  float lightIntensity = 0.6f;
  SpriteSortingSettings sortingLayer;

  DestroyChipActionGrowSettings() { toScale = toAlpha = 0; }

  FIELDS_WITH(VanishSettings, lightIntensity, sortingLayer)
};

struct DestroyFromGravityActionSettings : VanishSettings {
  float lightIntensity = 0;
  bool activateParticles = false;

  FIELDS_WITH(VanishSettings, lightIntensity, activateParticles)
};

// What is held before it goes.
struct DestroyMatchingIslandBlinkSettings {
  float dulationToHold = 0.2f;  // at least, for what has a range
  float durationToHoldMax = 0;
  bool useBlink = false;
  bool changeBrightness = false;  // stored, not read
  float brightness = 0;
  Curve brightnessCurve;

  FIELDS(dulationToHold, durationToHoldMax, useBlink, changeBrightness, brightness, brightnessCurve)
};

}  // namespace QvMatch3
