#include "engine/draw/Silhouette.h"

#include <algorithm>
#include <bit>
#include <cmath>

namespace engine {

// A field is visible if the pixel in its middle is.
Silhouette::Silhouette(int width, int height, const Pixels& lowestRowFirst) : rows_{} {
  auto middle = [](int field, int length) {
    return static_cast<size_t>((2 * field + 1) * length / (2 * side));
  };
  for (int row = 0; row < side; ++row) {
    const Color32* pixels = &lowestRowFirst[middle(row, height) * static_cast<size_t>(width)];
    for (int column = 0; column < side; ++column) {
      if (pixels[middle(column, width)].a >= 128) rows_[static_cast<size_t>(row)] |= 1u << column;
    }
  }
}

Rect Silhouette::Bounds() const {
  int bottom = side, top = 0;
  uint32_t columns = 0;
  for (int row = 0; row < side; ++row) {
    const uint32_t fields = rows_[static_cast<size_t>(row)];
    if (fields == 0) continue;
    bottom = std::min(bottom, row);
    top = row + 1;
    columns |= fields;
  }
  if (columns == 0) return {0, 0, 1, 1};
  const Vector2 low(std::countr_zero(columns), bottom), high(side - std::countl_zero(columns), top);
  const Vector2 from = glm::max(low - 1.0f, 0.0f) / float{side},
                to = glm::min(high + 1.0f, float{side}) / float{side};
  return {from.x, from.y, to.x - from.x, to.y - from.y};
}

// The fields on the rectangle's edges must be visible, too.
std::optional<Vector2> Silhouette::HighestFull(Vector2 size) const {
  const int width = static_cast<int>(std::ceil(size.x * side)) + 1,
            height = static_cast<int>(std::ceil(size.y * side)) + 1;
  for (int row = side - height; row >= 0; --row) {
    uint64_t full = ~0u;  // the columns that are visible all the way up
    for (int up = 0; up < height; ++up) full &= rows_[static_cast<size_t>(row + up)];
    const uint64_t needed = (uint64_t{1} << width) - 1;
    for (int away = 0; away <= side - width; ++away) {
      const int column = (side - width) / 2 + (away % 2 == 0 ? away / 2 : -(away + 1) / 2);
      if (column >= 0 && (full >> column & needed) == needed)
        return Vector2(2 * column + width, 2 * row + height) / (2.0f * side);
    }
  }
  return {};
}

Vector2 Silhouette::Place(float first, float second) const {
  int seen = 0;
  for (uint32_t row : rows_) seen += std::popcount(row);
  if (seen == 0) return {first, second};
  const float field = first * static_cast<float>(seen);
  int before = std::min(static_cast<int>(field), seen - 1);  // number of visible fields before it
  const float across = field - static_cast<float>(before);
  auto row = rows_.begin();
  for (; before >= std::popcount(*row); ++row) before -= std::popcount(*row);
  uint32_t left = *row;
  for (; before > 0; --before) left &= left - 1;
  return Vector2(static_cast<float>(std::countr_zero(left)) + across,
                 static_cast<float>(row - rows_.begin()) + second) /
         static_cast<float>(side);
}

}  // namespace engine
