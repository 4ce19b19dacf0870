// What is drawn before what: a drawing layer, and an order within it. The layer is named, so that it stays
// the same one when others are added. Only the drawing knows the names: SortingOf in game/match3/rendering.
#pragma once

#include <string>

#include "engine/base/Fields.h"

namespace QvMatch3 {

struct SpriteSortingSettings {
  std::string sortingLayer;  // "": as its template lies
  int32_t sortingOrder = 0;

  bool operator==(const SpriteSortingSettings&) const = default;
  FIELDS(sortingLayer, sortingOrder)
};

}  // namespace QvMatch3
