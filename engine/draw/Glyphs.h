// The letters of all texts. Each is drawn once, into one texture that grows. The texture does not store
// colours, but each point's distance from the letter's edge. So one picture serves every size, and outlines
// and soft shadows, too.
#pragma once

#include "engine/draw/Font.h"
#include "engine/draw/Material.h"

namespace engine {

class Glyphs {
 public:
  // For drawables that show a TextLayout.
  static Texture* texture();
  static Material& material();

  static constexpr float texelsPerSize = 64;  // how large the letters are stored
  static constexpr float reach = 20;          // how far around a letter its distance is known, in texels
  static constexpr float depth = 8;           // and how far inside

  struct Glyph {
    Rect texels;  // in the texture, from its lower left, with the reach around the letter; empty for a blank
    Vector2 corner;  // the lower left of that rectangle from the letter's origin, in texels
  };
  static const Glyph& Get(const Font& font, uint32_t index);

  // Increases when the texture was full and has been cleared: every text must then be built again.
  static int version();
};

}  // namespace engine
