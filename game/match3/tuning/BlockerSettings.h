// Small values of single blockers.
#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct BasketBlockerSettings {
  float lightDuration = 0.5f;  // of the glow that a basket leaves where it sets off

  FIELDS(lightDuration)
};

struct BurriedElementPieceSettings {
  Color colorWhenBurried, colorWhenDugOut;

  FIELDS(colorWhenBurried, colorWhenDugOut)
};

struct GrowingElementPotSettings {
  // Of a flower that comes up.
  Vector3 startScale{0}, endScale{1};
  Curve scaleCurve;  // from the first to the second
  float scaleDuration = 0;

  std::vector<Vector3> flowerPlaces;  // from its middle: each flower sets off from there

  FIELDS(startScale, endScale, scaleCurve, scaleDuration, flowerPlaces)
};

}  // namespace QvMatch3
