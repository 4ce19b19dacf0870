// How two pieces change places, and back if nothing matches, and how a piece returns from a refused swap.
#pragma once

#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct SwapChipsActionSettings {
  float duration = 0;  // of each way
  Curve moveCurve;
  Curve scaleCurve;      // stored, not read
  float brightness = 2;  // while they move

  FIELDS(duration, moveCurve, scaleCurve, brightness)
};

struct SwapToMatchActionSettings {
  float slot1LightIntensity = 2;  // where the finger started
  float slot2LightIntensity = 1;

  FIELDS(slot1LightIntensity, slot2LightIntensity)
};

struct ShowSwapNotPossibleActionSettings {
  float duration = 0;      // of each way
  float moveDistance = 0;  // in cells
  Curve moveCurve, moveOutCurve;
  float brightness = 2;

  FIELDS(duration, moveDistance, moveCurve, moveOutCurve, brightness)
};

}  // namespace QvMatch3
