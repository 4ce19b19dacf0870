// Where in a picture there is something to be seen: 32 x 32 fields of it, each of which is seen or not.
#pragma once

#include <array>
#include <cstdint>

#include "engine/draw/Pixels.h"

namespace engine {

class Silhouette {
 public:
  Silhouette() { rows_.fill(~0u); }  // everywhere
  Silhouette(int width, int height, const Pixels& lowestRowFirst);

  // Any place where it is seen, from 0 to 1 across and up. Two numbers choose it, each from 0 to 1.
  Vector2 Place(float first, float second) const;

 private:
  static constexpr int side = 32;

  std::array<uint32_t, side> rows_;  // a bit for each field, those of the left column lowest
};

}  // namespace engine
