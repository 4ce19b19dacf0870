// Finds the layer that the rules name. It looks through the project's list, so ask when the record changes,
// not in every frame.
#pragma once

#include "engine/draw/Sorting.h"
#include "game/Engine.h"
#include "game/match3/tuning/SpriteSortingSettings.h"

namespace QvMatch3 {

// None: as the template lies.
inline std::optional<Sorting> SortingOf(const SpriteSortingSettings& settings) {
  if (settings.sortingLayer.empty()) return {};
  return Sorting{SortingLayer(settings.sortingLayer), settings.sortingOrder};
}

}  // namespace QvMatch3
