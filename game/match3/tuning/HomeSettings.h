// Animations for buying and fitting things at home. They are part of the tuning, but the rules
// don't read them.
#pragma once

#include "engine/base/Curve.h"
#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct ConfirmPurchasePanelSettings {
  Curve curve;  // for the way towards the thing
  float zoomInDuration = 1;
  float zoomInFactor = 1.5f;
  float moveTowardsFactor = 0.1f;  // which part of the way, and of the zoom, is applied
  float zoomOutDuration = 0.5f;
  Curve outCurve;

  float inAnimationDuration = 0;  // of the panel
  Vector3 inAnimationZoomFrom{0}, inAnimationZoomTo{0};
  Curve inAnimationzoomAnimationCurve;

  float selectorAnimationDuration = 0;  // of the ring around the target
  Vector3 selectorAnimationZoomFrom{0};
  Curve selectorAnimationCurve;

  FIELDS(curve, zoomInDuration, zoomInFactor, moveTowardsFactor, zoomOutDuration, outCurve,
         inAnimationDuration, inAnimationZoomFrom, inAnimationZoomTo, inAnimationzoomAnimationCurve,
         selectorAnimationDuration, selectorAnimationZoomFrom, selectorAnimationCurve)
};

struct DragButtonSettings {
  float bobDuration = 0;  // one way; the way back takes as long
  float bobDisplace = 0;
  Curve animationCurve;  // evaluated at the time in seconds
  float pressScale = 1.3f;

  FIELDS(bobDuration, bobDisplace, animationCurve, pressScale)
};

struct VisualItemAnimationSettings {
  float durationOfPop = 0;
  Vector3 startScale{0};
  Curve popCurve;
  float delayPerIndex = 0.05f;
  float loopDuration = 0;                     // one way; the way back takes as long
  Vector3 loopOffset{0}, loopScaleOffset{0};  // where the curve is 1
  Curve loopCurve;                            // evaluated at the time in seconds

  FIELDS(durationOfPop, startScale, popCurve, delayPerIndex, loopDuration, loopOffset, loopScaleOffset,
         loopCurve)
};

struct StarConsumeSettings {
  float moveStartScale = 0, moveEndScale = 0, moveDuration = 0;
  float animationDelayDuration = 0;  // until the thing begins to appear
  float moveEndAlpha = 0;
  Curve moveCurve;
  float endScale = 0, scaleDuration = 0, whiteoutAlphaEnd = 1;  // of the burst
  Curve scaleCurve;

  FIELDS(moveStartScale, moveEndScale, moveDuration, animationDelayDuration, moveEndAlpha, moveCurve,
         endScale, scaleDuration, whiteoutAlphaEnd, scaleCurve)
};

struct MoneyPickupAnimationSettings {
  float inAnimationDuration = 1;
  float totalDelayForInAnimationIndexes = 0.5f;  // spread over all bundles
  Curve inScaleCurve;
  float travelDuration = 0.75f;
  float totalDelayForIndexes = 1;
  Curve travelCurve;
  float travelEndScale = 0;
  Curve travelScaleCurve;
  float bobDuration = 1, bobScale = 1.1f;
  Curve bobCurve;
  int numberOfStars = 10;  // for the first win of a stage

  FIELDS(inAnimationDuration, totalDelayForInAnimationIndexes, inScaleCurve, travelDuration,
         totalDelayForIndexes, travelCurve, travelEndScale, travelScaleCurve, bobDuration, bobScale, bobCurve,
         numberOfStars)
};

}  // namespace QvMatch3
