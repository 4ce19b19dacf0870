// Which ways the contents of a slot fall. Every slot has its own gravity, one direction or several, and
// everything that depends on it follows an order in which the earlier way wins.
#pragma once

#include <array>

#include "game/match3/kinds/IntVector2.h"

namespace QvMatch3 {

// A few values in place.
template <class T, size_t most>
class ShortList {
 public:
  constexpr void Add(const T& value) { values_[size_++] = value; }

  constexpr size_t size() const { return size_; }
  constexpr bool empty() const { return size_ == 0; }
  constexpr const T& front() const { return values_[0]; }
  constexpr const T* begin() const { return values_.data(); }
  constexpr const T* end() const { return begin() + size_; }

 private:
  std::array<T, most> values_{};
  size_t size_ = 0;
};

struct Gravity {
  // Sand slides off a full cell: one step aside and one along a force.
  struct SandflowDirection {
    IntVector2 direction, forceDirection;

    constexpr IntVector2 offset() const { return direction + forceDirection; }
  };

  // In slots. Boards look no further for what can still fall into one.
  static constexpr int longestPath = 30;

  bool up = false, down = false, left = false, right = false;

  const ShortList<IntVector2, 4>& forceDirections() const;
  const ShortList<IntVector2, 4>& orthoDirections() const;  // sideways
  const ShortList<SandflowDirection, 8>& sandflowDirections() const;

  // Whether contents may slide into a cell of this gravity. Where two cells would slide into each other, only
  // one of them does, the one whose force comes first: else the contents would go to and fro for ever.
  bool IsLettingIn(const SandflowDirection& slide) const;
};

}  // namespace QvMatch3
