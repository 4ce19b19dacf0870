// The visible parts of a picture: 32 x 32 fields, each of which is either visible or not.
#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "engine/draw/Pixels.h"

namespace engine {

class Silhouette {
 public:
  Silhouette() { rows_.fill(~0u); }  // visible everywhere
  Silhouette(int width, int height, const Pixels& lowestRowFirst);

  // The rectangle around all that is visible, from 0 to 1 across and up. It has a field to spare on each
  // side, for what lies between the middles of two fields.
  Rect Bounds() const;

  // The middle of the highest place where everything in a rectangle of this size is visible. If there are
  // several, it is the one nearest to the middle of the picture. All lengths are from 0 to 1 across and up.
  std::optional<Vector2> HighestFull(Vector2 size) const;

  // A visible place, from 0 to 1 across and up. Two numbers choose it, each from 0 to 1.
  Vector2 Place(float first, float second) const;

 private:
  static constexpr int side = 32;

  std::array<uint32_t, side> rows_;  // a bit for each field, those of the left column lowest
};

}  // namespace engine
