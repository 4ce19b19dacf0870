// Converts characters to letters: chooses a font for each character, orders right-to-left text, and lets the
// font join, combine and space the letters as the script requires. All measures are for text of size 1.
#pragma once

#include <string_view>
#include <vector>

#include "engine/draw/Font.h"

namespace engine {

struct Letter {
  const Font* font;
  uint32_t index;  // in the font
  Vector2 offset;  // from where its cluster begins on the baseline
};

// An indivisible part of a text: mostly one character and one letter. Clusters are in the order of the text.
struct Cluster {
  uint32_t begin, end;                // its bytes in the text
  uint32_t firstLetter, letterCount;  // from left to right
  float width;
  char32_t first, last;  // its characters
  uint8_t level;         // nesting level of the directions; odd levels run from right to left
};

struct ShapedText {
  std::vector<Letter> letters;
  std::vector<Cluster> clusters;
  bool rightToLeft = false;  // as a whole
};

ShapedText Shape(std::string_view text, const Font& font);

float WidestDigit(const Font& font);  // its width

// The order of a line's clusters from left to right.
std::vector<uint32_t> VisualOrder(const ShapedText& text, uint32_t firstCluster, uint32_t end);

}  // namespace engine
