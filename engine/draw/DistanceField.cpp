#include "engine/draw/DistanceField.h"

#include <limits>
#include <utility>

#include "engine/base/Maths.h"

namespace engine {
namespace {

struct Edge {
  Vector2 point;
  Vector2 inwards;   // of length 1
  float halfLength;  // to both sides of the point

  float DistanceFrom(Vector2 p) const {
    Vector2 way = p - point;
    float across = glm::dot(way, inwards);
    float along = std::max(std::abs(way.x * inwards.y - way.y * inwards.x) - halfLength, 0.0f);
    return std::sqrt(across * across + along * along);
  }
};

// The distance from a pixel's middle to the straight edge that covers the given part of the pixel.
float FromMiddle(Vector2 inwards, float covered) {
  float x = std::abs(inwards.x), y = std::abs(inwards.y);
  if (x < y) std::swap(x, y);
  if (y < 1e-4f) return 0.5f - covered;
  float corner = 0.5f * y / x;  // less covers only a corner of the pixel
  if (covered < corner) return 0.5f * (x + y) - std::sqrt(2 * x * y * covered);
  if (covered > 1 - corner) return std::sqrt(2 * x * y * (1 - covered)) - 0.5f * (x + y);
  return (0.5f - covered) * x;
}

// Finds the edge in a pixel, or exactly between it and the next one. In pixels.
bool FindEdge(const GreyPixels& grey, int x, int y, Edge& edge) {
  int here = grey.At(x, y), left = grey.At(x - 1, y), right = grey.At(x + 1, y), above = grey.At(x, y - 1),
      below = grey.At(x, y + 1);
  bool within = here > 0 && here < 255;
  for (int beside : {left, right, above, below}) within |= std::abs(beside - here) == 255;
  if (!within) return false;

  constexpr float diagonal = 0.7071f;
  auto down = static_cast<float>(grey.At(x + 1, y + 1) - grey.At(x - 1, y - 1)) * diagonal;
  auto up = static_cast<float>(grey.At(x + 1, y - 1) - grey.At(x - 1, y + 1)) * diagonal;
  Vector2 slope{static_cast<float>(right - left) + down + up, static_cast<float>(below - above) + down - up};
  float steepness = glm::length(slope);
  if (steepness < 1) return false;
  edge.inwards = slope / steepness;
  edge.point = Vector2(x, y) + 0.5f + edge.inwards * FromMiddle(edge.inwards, static_cast<float>(here) / 255);
  return true;
}

}  // namespace

DistanceField::DistanceField(const GreyPixels& grey, int pixelsPerStep, int margin)
    : width((grey.width + pixelsPerStep - 1) / pixelsPerStep + 2 * margin),
      height((grey.height + pixelsPerStep - 1) / pixelsPerStep + 2 * margin),
      distances(static_cast<size_t>(width) * height, std::numeric_limits<float>::max()) {
  constexpr int none = -1;
  std::vector<Edge> edges;
  std::vector<int> nearest(distances.size(), none);
  auto at = [&](int x, int y) { return static_cast<size_t>(y) * width + x; };
  auto consider = [&](int x, int y, int edge) {
    if (edge == none || edge == nearest[at(x, y)]) return;
    float distance = edges[static_cast<size_t>(edge)].DistanceFrom(Vector2(x, y) + 0.5f);
    if (distance >= distances[at(x, y)]) return;
    distances[at(x, y)] = distance;
    nearest[at(x, y)] = edge;
  };

  for (int y = -1; y <= grey.height; ++y) {
    for (int x = -1; x <= grey.width; ++x) {
      Edge edge;
      if (!FindEdge(grey, x, y, edge)) continue;
      edge.halfLength = 0.4f / static_cast<float>(pixelsPerStep);
      edge.point = edge.point / static_cast<float>(pixelsPerStep) + static_cast<float>(margin);
      edges.push_back(edge);
      int column = static_cast<int>(edge.point.x), row = static_cast<int>(edge.point.y);
      for (int i = 0; i < 9; ++i) {
        consider(column + i % 3 - 1, row + i / 3 - 1, static_cast<int>(edges.size()) - 1);
      }
    }
  }

  auto sweepRow = [&](int y, int before) {
    for (int x = 0; x < width && before >= 0 && before < height; ++x) {
      for (int side = std::max(x - 1, 0); side <= std::min(x + 1, width - 1); ++side) {
        consider(x, y, nearest[at(side, before)]);
      }
    }
    for (int x = 1; x < width; ++x) consider(x, y, nearest[at(x - 1, y)]);
    for (int x = width - 1; x-- > 0;) consider(x, y, nearest[at(x + 1, y)]);
  };
  for (int y = 0; y < height; ++y) sweepRow(y, y - 1);
  for (int y = height; y-- > 0;) sweepRow(y, y + 1);

  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      if (nearest[at(x, y)] == none) continue;
      float& distance = distances[at(x, y)];
      const Edge& edge = edges[static_cast<size_t>(nearest[at(x, y)])];
      bool inside = distance < 1 ? glm::dot(Vector2(x, y) + 0.5f - edge.point, edge.inwards) > 0
                                 : grey.At((x - margin) * pixelsPerStep + pixelsPerStep / 2,
                                           (y - margin) * pixelsPerStep + pixelsPerStep / 2) > 127;
      if (inside) distance = -distance;
    }
  }
}

}  // namespace engine
