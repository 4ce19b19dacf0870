// How fingers are understood, and how the pieces around them give way.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/FloatRange.h"
#include "game/Engine.h"
#include "game/match3/tuning/SpriteSortingSettings.h"

namespace QvMatch3 {

struct PlayerInputSettings {
  // Pieces near a finger are drawn to it, or pushed away, and follow when it moves. Curves run from the
  // finger (0) to the last piece (1), and tell how much is lost on the way.
  float maxDistance = 1;
  float maxDistanceCurrentPos = 1;  // the finger counts as no further from where it went down
  float maxDisplaceBck = 1;         // towards a finger that rests; below 0, away from it
  float velocityDisplaceFwd = 0;    // along with one that moves: pieces that it comes towards ...
  float velocityDisplaceBck = 0;    // ... and the others
  float noDragFactor = 1;           // of these two, before it is a drag
  float maxOffsetVelocity = 0.2f;   // and their limit
  Vector3 displaceScale{0};
  Curve displaceCurve, velocityDisplaceCurve, scaleCurve;
  float stiffness = 1, dampingFactor = 1;  // of the spring that brings every slot back
  float displacePull = 0.9f;               // how fast a piece follows, in parts of its way a second
  bool enableBouncyMode = true;
  bool switchImmediateIfPossible = false;  // pieces give way only while a finger holds one
  bool useMouse1ForBouncy = false;         // the same
  bool inputLineMode = false;              // they never do

  // Lightning of the previews.
  bool disableLightingInAffectors = false;  // none along a rocket's line
  bool useSimpleLineBolts = false;          // one for each way, in place of one for each piece
  bool disableBombLighting = false;         // none around a bomb, which then goes off as soon as it is let go

  // The touch itself.
  float sizeToSwitch = 0.5f;          // a drag of more cells is a swap ...
  bool useUISizeToSwitch = false;     // ... or, on large and small cells alike,
  float uiSizeToSwitch = 4;           // one of more units of the interface ...
  float angleToSwitch = 0.85f;        // ... if the cosine of its angle to a row or column is at least this
  float timeToRest = 0.3f;            // from then on a finger without a swap gives way to a new one
  float chipBrightness = 2;           // of the touched piece
  float chipScale = 1;                // and its size, which it reaches
  float chipScaleDuration = 0;        // in this time
  SpriteSortingSettings chipSorting;  // in front of the others
  bool tapToDestroy = false;          // a touch destroys the piece; for authors alone

  // Stored, not read.
  bool inputDirectMode = false, switchSlotPosition = false, addPowerupVis = false;
  float maxDisplace = 1, maxDisplaceFwd = 1, maxAcceleration = 0, velocityDisplace = 0;
  float lightIntensityForMatch = 0, lightIntensityForMatchOff = 0, addedLightIntensityForMatch = 0;
  float centreMaxDistance = 0, centreOffset = 0;
  float bckMaxDistanceX = 0, bckMaxDistanceY = 0, fwdMaxDistanceX = 0, fwdMaxDistanceY = 0;
  FloatRange bckOffsetX, bckOffsetY, fwdOffsetX, fwdOffsetY;
  Curve bckCurveX, bckCurveY, pullCurve;
  float totalOffsetForFirstSlot = 1, totalOffsetForFirstSlotMatching = 1;
  float directionInfluence = 0, directionInfluenceFwd = 0, directionInfluenceControl = 0;

  FIELDS(tapToDestroy, maxDistance, maxDisplace, maxDistanceCurrentPos, maxDisplaceFwd, maxDisplaceBck,
         noDragFactor, maxAcceleration, displaceScale, displaceCurve, velocityDisplaceCurve, scaleCurve,
         maxOffsetVelocity, stiffness, dampingFactor, displacePull, enableBouncyMode, inputDirectMode,
         switchImmediateIfPossible, switchSlotPosition, inputLineMode, useMouse1ForBouncy,
         lightIntensityForMatch, lightIntensityForMatchOff, addPowerupVis, addedLightIntensityForMatch,
         velocityDisplace, velocityDisplaceFwd, velocityDisplaceBck, centreMaxDistance, centreOffset,
         bckMaxDistanceX, bckMaxDistanceY, bckOffsetX, bckOffsetY, bckCurveX, bckCurveY, fwdMaxDistanceX,
         fwdMaxDistanceY, fwdOffsetX, fwdOffsetY, totalOffsetForFirstSlot, totalOffsetForFirstSlotMatching,
         directionInfluence, directionInfluenceFwd, pullCurve, directionInfluenceControl,
         disableLightingInAffectors, useSimpleLineBolts, disableBombLighting, sizeToSwitch, useUISizeToSwitch,
         uiSizeToSwitch, angleToSwitch, timeToRest, chipBrightness, chipScale, chipScaleDuration, chipSorting)
};

}  // namespace QvMatch3
