// How pieces vanish, and how long things are held and shown before they are destroyed.
#pragma once

#include "engine/base/Fields.h"
#include "game/Engine.h"
#include "game/match3/tuning/SpriteSortingSettings.h"

namespace QvMatch3 {

// Common to all ways of vanishing.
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
  bool useChipAnimation = false;  // also plays the piece's own animation
  float lightIntensity = 0.6f;
  float brightness = 1;
  bool useRocketDestroySettings = false;  // use destroyActionSettingsRocket for pieces hit by a rocket

  FIELDS_WITH(VanishSettings, useChipAnimation, lightIntensity, brightness, useRocketDestroySettings)
};

struct DestroyChipActionExplosionSettings : VanishSettings {
  float lightIntensity = 0.6f;
  bool useParticles = false;
  float distance = 10;  // how far it is thrown, in cells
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

// For things that are held before they are destroyed.
struct DestroyMatchingIslandBlinkSettings {
  float dulationToHold = 0.2f;  // the minimum, if a maximum is used, too
  float durationToHoldMax = 0;
  bool useBlink = false;
  bool changeBrightness = false;  // stored, not read
  float brightness = 0;
  Curve brightnessCurve;

  FIELDS(dulationToHold, durationToHoldMax, useBlink, changeBrightness, brightness, brightnessCurve)
};

}  // namespace QvMatch3
