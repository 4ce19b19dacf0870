// How a board comes onto the screen as a whole, and how it leaves for the screen of a win. Offsets are in
// cells.
#pragma once

#include "engine/base/Curve.h"
#include "engine/base/Fields.h"
#include "engine/base/Maths.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct WinScreenBoardOutAnimation {
  float duration = 0;
  Vector3 offset{0};  // where it goes
  Vector3 scale{1};   // not used: it keeps its size
  Curve outCurve;

  FIELDS(duration, offset, scale, outCurve)
};

struct WinScreenBoardInAnimation {
  float duration = 0;
  Vector3 offset{0};  // where it comes from
  Vector3 scale{1};   // its scale there
  Curve curve;

  FIELDS(duration, offset, scale, curve)
};

}  // namespace QvMatch3
