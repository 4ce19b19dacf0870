// How collected things fly to their goals.
#pragma once

#include "engine/base/Fields.h"
#include "game/Engine.h"
#include "game/match3/kinds/ItemColor.h"
#include "game/match3/tuning/SpriteSortingSettings.h"

namespace QvMatch3 {

// Pieces and coins.
struct CollectGoalSettings {
  bool useParticlesForChip = false;
  SpriteSortingSettings sortingLayer;     // while it swells and is pushed
  SpriteSortingSettings sortingLayerFly;  // on its way
  float timeToLockSlot = 0.2f;            // the slot that it leaves is refilled after this time
  float travelDuration = 1;
  float travelSpeed = 0;  // if above 0, replaces travelDuration; in cells a second
  Curve travelCurve;
  float scaleUpScale = 1;
  bool useSmallEndScale = false;
  float smallEndScale = 0;
  float smallScale = 0;
  float scaleUpDuration = 1;
  Curve scaleUpCurve;
  float distanceWithSwap = 0, distanceWithBomb = 0, distanceWithMagicHat = 0;  // how far it is pushed
  Curve bombCurve;
  float bombDuration = 0;
  float orthoDistance = 0;  // height of its arc
  Curve orthoCurve;
  bool useScaleCurve = false;
  Curve scaleCurve;

  FIELDS(useParticlesForChip, sortingLayer, sortingLayerFly, timeToLockSlot, travelDuration, travelSpeed,
         travelCurve, scaleUpScale, useSmallEndScale, smallEndScale, smallScale, scaleUpDuration,
         scaleUpCurve, distanceWithSwap, distanceWithBomb, distanceWithMagicHat, bombCurve, bombDuration,
         orthoDistance, orthoCurve, useScaleCurve, scaleCurve)
};

struct CollectBurriedElementSettings {
  SpriteSortingSettings sortingLayer, sortingLayerFly;
  float travelDuration = 1;
  float additionalParticlesDuration = 0.5f;  // time for the trail to end
  float travelSpeed = 0;                     // if above 0, replaces travelDuration, within these limits
  float maxTime = 10, minTime = 0;
  Curve travelCurve;
  float scaleUpScale = 1, scaleUpScalEndRange = 1;
  float scaleUpDuration = 1;  // below 0, it does not swell at all
  Curve scaleUpCurve;
  Curve rotationCurve;  // stored, not read
  float timeToLockSlot = 0;
  float rotationAngle = 0;
  float scaleUpAngle = 0, scaleUpAngleRangeEnd = 0;
  Curve bombCurve;
  float distance = 0;
  bool useColor = false;
  Color color{0, 0, 0, 0};
  float brightness = 0;
  float ortoDistance = 0;
  Curve ortoCurve;
  bool useTravelScaleCurve = false;
  Curve travelScaleCurve;

  // The item may jump off the board first.
  bool useJump = false;
  float jumpDuration = 0;
  Vector3 jumpOffset{0};
  Curve jumpTravelCurve;
  float angleSpeed = 0;
  float jumpScale1 = 0;
  Curve jumpScale1Curve;
  float jumpScale2 = 0;
  Curve jumpScale2Curve;

  FIELDS(sortingLayer, sortingLayerFly, travelDuration, additionalParticlesDuration, travelSpeed, maxTime,
         minTime, travelCurve, scaleUpScale, scaleUpScalEndRange, scaleUpDuration, scaleUpCurve,
         rotationCurve, timeToLockSlot, rotationAngle, scaleUpAngle, scaleUpAngleRangeEnd, bombCurve,
         distance, useColor, color, brightness, ortoDistance, ortoCurve, useTravelScaleCurve,
         travelScaleCurve, useJump, jumpDuration, jumpOffset, jumpTravelCurve, angleSpeed, jumpScale1,
         jumpScale1Curve, jumpScale2, jumpScale2Curve)
};

struct CollectPointsActionSettings {
  struct ColorForItemColor {
    ItemColor itemColor = ItemColor::Red;
    Color color;

    FIELDS(itemColor, color)
  };

  bool enabled = false;  // without it there is no score
  bool enableForPowerupCreate = false;
  bool enableForPowerupBlow = false;
  bool enableForGoals = false;
  int32_t blockerCount = 30, count = 60, powerupCount = 100;  // points
  float fadeFrom = 0, fadeTo = 0;
  float scaleFrom = 0;
  float scaleTo = 0, scaleToEnd = 0;  // of the move's first match, and of its maxMatches-th
  float scaleToBlocker = 0;
  int32_t maxMatches = 0;
  Curve scaleCurve;
  float appearDuration = 0;
  Vector3 travelOffset{0};
  float travelDuration = 0;
  Curve travelFadeCurve;
  float finalAlpha = 0;
  std::vector<ColorForItemColor> itemColors;

  FIELDS(enabled, enableForPowerupCreate, enableForPowerupBlow, enableForGoals, blockerCount, count,
         powerupCount, fadeFrom, fadeTo, scaleFrom, scaleTo, scaleToEnd, scaleToBlocker, maxMatches,
         scaleCurve, appearDuration, travelOffset, travelDuration, travelFadeCurve, finalAlpha, itemColors)

  Color GetColor(ItemColor itemColor) const {
    for (const ColorForItemColor& entry : itemColors) {
      if (entry.itemColor == itemColor) return entry.color;
    }
    return {};
  }
};

}  // namespace QvMatch3
