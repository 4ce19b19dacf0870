// How a phone is held: which way the earth pulls at it, as its sensor tells. A desk has none.
#pragma once

#include <optional>

#include "engine/base/Maths.h"

namespace engine {

class Tilt {
 public:
  // All of the pull is 1: {0, -1, 0} for a phone that stands upright, {1, 0, 0} on its right side, {0, 0, 1}
  // on its back. None where there is no sensor.
  static std::optional<Vector3> Now();

  // By whoever feeds the input.
  static void Feel(Vector3 pull);
};

}  // namespace engine
