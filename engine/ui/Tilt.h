// How a phone is held: the direction of gravity, from its sensor. A desktop has none.
#pragma once

#include <optional>

#include "engine/base/Maths.h"

namespace engine {

class Tilt {
 public:
  // Gravity, in units of 1 g: {0, -1, 0} for an upright phone, {1, 0, 0} on its right side, {0, 0, 1} on its
  // back. Absent without a sensor.
  static std::optional<Vector3> Now();

  // Called by the code that supplies the input.
  static void Feel(Vector3 pull);
};

}  // namespace engine
