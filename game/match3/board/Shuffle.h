// Mixes a list with draws of the board's random source: one for each entry.
#pragma once

#include <utility>
#include <vector>

#include "game/match3/board/RandomProvider.h"

namespace QvMatch3 {

template <class T>
void Shuffle(std::vector<T>& list, RandomProvider& random) {
  int count = static_cast<int>(list.size());
  for (T& entry : list) std::swap(entry, list[static_cast<size_t>(random.Range(0, count))]);
}

}  // namespace QvMatch3
