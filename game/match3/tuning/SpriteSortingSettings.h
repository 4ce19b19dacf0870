// The drawing order of a thing: a layer, and an order within it. Layers have names, so that they stay the
// same when others are added. Only rendering knows these names: SortingOf in game/match3/rendering.
#pragma once

#include <string>

#include "engine/base/Fields.h"

namespace QvMatch3 {

struct SpriteSortingSettings {
  std::string sortingLayer;  // empty for the layer of its template
  int32_t sortingOrder = 0;

  bool operator==(const SpriteSortingSettings&) const = default;
  FIELDS(sortingLayer, sortingOrder)
};

}  // namespace QvMatch3
