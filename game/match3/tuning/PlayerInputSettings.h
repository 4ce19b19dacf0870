// How touches are interpreted, and how the pieces around a finger are displaced.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/FloatRange.h"
#include "game/Engine.h"
#include "game/match3/tuning/SpriteSortingSettings.h"

namespace QvMatch3 {

struct PlayerInputSettings {
  // Pieces near a finger are drawn to it or pushed away, and follow it when it moves. The curves tell how
  // much of this is lost between the finger (0) and maxDistance (1).
  float maxDistance = 1;
  float maxDistanceCurrentPos = 1;  // limits the distance from where the finger went down
  float maxDisplaceBck = 1;         // towards a finger that rests; below 0, away from it
  float velocityDisplaceFwd = 0;    // along with a moving finger: pieces that it moves away from ...
  float velocityDisplaceBck = 0;    // ... and the others
  float noDragFactor = 1;           // factor for these two, until the touch is a drag
  float maxOffsetVelocity = 0.2f;   // their limit
  Vector3 displaceScale{0};
  Curve displaceCurve, velocityDisplaceCurve, scaleCurve;
  float stiffness = 1, dampingFactor = 1;  // of the spring that brings every slot back
  float displacePull = 0.9f;               // the part of its way that a piece covers in a second
  bool enableBouncyMode = true;
  bool switchImmediateIfPossible = false;  // pieces give way only while a finger holds one
  bool useMouse1ForBouncy = false;         // the same
  bool inputLineMode = false;              // pieces never give way

  // Lightning of the previews.
  bool disableLightingInAffectors = false;  // none along a rocket's line
  bool useSimpleLineBolts = false;          // one in each direction, instead of one to each piece
  bool disableBombLighting = false;         // none around a bomb, which then goes off at once when released

  // The touch itself.
  float sizeToSwitch = 0.5f;          // minimum drag for a swap, in cells
  bool useUISizeToSwitch = false;     // for the same minimum on large and small cells, use ...
  float uiSizeToSwitch = 4;           // ... this one, in units of the interface
  float angleToSwitch = 0.85f;        // minimum cosine of the angle between a drag and its row or column
  float timeToRest = 0.3f;            // a finger that rests this long without a swap gives way to a new one
  float chipBrightness = 2;           // of the touched piece
  float chipScale = 1;                // size of the touched piece
  float chipScaleDuration = 0;        // time to reach that size
  SpriteSortingSettings chipSorting;  // draws the touched piece in front of the others
  bool tapToDestroy = false;          // a touch destroys the piece; only for authors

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
