// The directions in which the contents of a slot fall. Every slot has its own gravity, with one direction or
// several. The lists below are in order of priority.
#pragma once

#include "game/match3/kinds/Few.h"
#include "game/match3/kinds/IntVector2.h"

namespace QvMatch3 {

struct Gravity {
  // A diagonal slide off a full cell: one step sideways (direction) and one along gravity (forceDirection).
  struct SandflowDirection {
    IntVector2 direction, forceDirection;

    constexpr IntVector2 offset() const { return direction + forceDirection; }
  };

  // In slots. The search for what can still fall into a slot goes no further.
  static constexpr int longestPath = 30;

  bool up = false, down = false, left = false, right = false;

  const Few<IntVector2, 4>& forceDirections() const;
  const Few<IntVector2, 4>& orthoDirections() const;  // sideways
  const Few<SandflowDirection, 8>& sandflowDirections() const;

  // Whether contents may slide into a cell with this gravity. If two cells could slide into each other, only
  // the one whose force comes first may. Otherwise the contents would go to and fro for ever.
  bool IsLettingIn(const SandflowDirection& slide) const;
};

}  // namespace QvMatch3
