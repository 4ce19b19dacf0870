// Small values of single blockers.
#pragma once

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

}  // namespace QvMatch3
