// Finds the sorting layer that the rules name. It searches the project's list of layers, so call it when the
// record changes, not in every frame.
#pragma once

#include "engine/draw/Sorting.h"
#include "game/Engine.h"
#include "game/match3/tuning/SpriteSortingSettings.h"

namespace QvMatch3 {

// Empty if the template's own sorting is kept.
inline std::optional<Sorting> SortingOf(const SpriteSortingSettings& settings) {
  if (settings.sortingLayer.empty()) return {};
  return Sorting{SortingLayer(settings.sortingLayer), settings.sortingOrder};
}

}  // namespace QvMatch3
