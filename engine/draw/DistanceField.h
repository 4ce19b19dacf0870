// From a letter's grey pixels to a coarser grid of distances from its edge.
//
//   1. Where an edge runs through a pixel, the greys there tell where, and in which direction.
//   2. Each point of the grid takes over the nearest of these short pieces of edge from its neighbours.
//   3. Its distance from that piece is the answer.
#pragma once

#include <cstdint>
#include <vector>

namespace engine {

struct GreyPixels {
  const uint8_t* pixels;  // 0 outside, 255 inside
  int width, height, pitch;

  int At(int x, int y) const {
    return x < 0 || y < 0 || x >= width || y >= height ? 0 : pixels[y * pitch + x];
  }
};

struct DistanceField {
  int width, height;
  std::vector<float> distances;  // in steps of the grid, below 0 inside; rows as in the pixels

  // A step of the grid is so many pixels. It reaches that many steps beyond the pixels on each side.
  DistanceField(const GreyPixels& grey, int pixelsPerStep, int margin);
};

}  // namespace engine
