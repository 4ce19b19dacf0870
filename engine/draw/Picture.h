// Pixels in memory: what a picture file decodes to, and what is read back from the screen.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/draw/Pixels.h"

namespace engine {

struct Picture {
  int width = 0, height = 0;
  Pixels pixels;  // rows from the top; colours are not multiplied by their alpha

  Color32 At(int x, int y) const { return pixels[static_cast<size_t>(y) * width + x]; }  // y from the top

  // Decodes a PNG, JPEG or WebP file. nullopt if it is none of these, damaged, or too large for any device.
  static std::optional<Picture> Decode(std::string_view file);
  std::string ToPng() const;
};

// The size alone, from the file's header.
struct PictureSize {
  int width = 0, height = 0;

  static std::optional<PictureSize> OfFile(const std::string& path);
};

}  // namespace engine
