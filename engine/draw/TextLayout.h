// Arranges a text in a box: chooses fonts, joins and orders the characters as their script requires, breaks
// lines, aligns them, and shrinks the text until it fits. The result can be measured, and put into a mesh for
// a drawable whose texture is Glyphs::texture() and whose usual material is Glyphs::material().
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Font.h"
#include "engine/draw/MeshBuilder.h"

namespace engine {

enum class Align : uint8_t { Left, Center, Right };
enum class VerticalAlign : uint8_t { Top, Middle, Bottom };

struct TextStyle {
  Ref<Font> font;  // null: the first fallback
  float size = 48;
  float lineSpacing = 1;    // times the font's own
  float letterSpacing = 0;  // units added between characters
  Color color{1, 1, 1, 1};
  std::optional<Color> bottomColor;  // if set: color is at the top, and changes into this one

  Color outlineColor{0, 0, 0, 1};
  float outlineWidth = 0;  // around the letters, in units

  Color shadowColor{0, 0, 0, 0};  // of the outlined letters
  Vector2 shadowOffset{0, -4};
  float shadowBlur = 4;

  FIELDS(font, size, lineSpacing, letterSpacing, color, bottomColor, outlineColor, outlineWidth, shadowColor,
         shadowOffset, shadowBlur)
};

struct TextFrame {
  Rect box;
  Align align = Align::Center;
  VerticalAlign verticalAlign = VerticalAlign::Middle;
  bool wrap = true;        // at the box's width; false: only at line breaks in the text
  bool shrink = false;     // the letters get smaller until the text fits into the box
  float smallestSize = 8;  // but not smaller than this
};

class TextLayout {
 public:
  TextLayout() = default;
  TextLayout(std::string_view text, const TextStyle& style, const TextFrame& frame);

  float size() const { return style_.size; }  // of the letters, after shrinking
  Rect bounds() const { return bounds_; }     // of all lines
  int LineCount() const { return static_cast<int>(lines_.size()); }
  std::pair<size_t, size_t> LineAt(int line) const;  // where it begins and ends in the text

  void Build(MeshBuilder& mesh) const;

  // For text fields. Places in the text are counted in bytes, and lie between characters.
  struct Caret {
    Vector2 bottom;
    float height;
  };
  Caret CaretAt(size_t place) const;
  size_t PlaceAt(Vector2 point) const;

 private:
  struct Letter {
    const Font* font;
    uint32_t index;
    Vector2 origin;
  };
  struct Stop {           // what the caret steps over
    uint32_t begin, end;  // in the text
    float left, right;
    bool rightToLeft;
  };
  struct Line {
    uint32_t begin, end;  // in the text
    float baseline;
    uint32_t firstLetter, endLetter;
    uint32_t firstStop, endStop;  // in the order of the text
  };

  TextStyle style_;
  const Font* font_ = nullptr;
  Rect bounds_;
  std::vector<Letter> letters_;
  std::vector<Stop> stops_;
  std::vector<Line> lines_;

  struct Paragraph;
  struct Draft;
  static std::vector<Draft> BreakLines(const std::vector<Paragraph>& paragraphs, float width, float spacing,
                                       bool& wordBroken);
  static Draft NextLine(const Paragraph& paragraph, uint32_t first, float width, float spacing,
                        bool& wordBroken);
  void Place(const std::vector<Draft>& lines, const TextFrame& frame);
  void AddLayer(MeshBuilder& mesh, const Color& top, const Color& bottom, float thicker, float soft,
                Vector2 offset) const;
};

}  // namespace engine
