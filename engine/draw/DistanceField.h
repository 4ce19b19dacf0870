// Converts a letter's grey pixels to a coarser grid of distances from its edge.
//
//   1. If an edge runs through a pixel, the greys around it give its position and direction.
//   2. Each point of the grid takes the nearest of these short pieces of edge from its neighbours.
//   3. The result is its distance from that piece.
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

  // One step of the grid covers pixelsPerStep pixels. On each side, the grid extends by margin steps.
  DistanceField(const GreyPixels& grey, int pixelsPerStep, int margin);
};

}  // namespace engine
