// Tuning of single blockers.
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
  // For a flower that grows.
  Vector3 startScale{0}, endScale{1};
  Curve scaleCurve;  // from the first to the second
  float scaleDuration = 0;

  std::vector<Vector3> flowerPlaces;  // relative to the pot's centre; flowers set off from there

  FIELDS(startScale, endScale, scaleCurve, scaleDuration, flowerPlaces)
};

}  // namespace QvMatch3
