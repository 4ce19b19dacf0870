#include "engine/draw/TextLayout.h"

#include <limits>

#include "engine/draw/Glyphs.h"
#include "engine/draw/LineBreaks.h"
#include "engine/draw/Shaping.h"

namespace engine {

// The text between two line breaks.
struct TextLayout::Paragraph {
  uint32_t begin, end;
  ShapedText shaped;
};

// A planned line: some clusters of a paragraph. Blanks at its end don't count for its width.
struct TextLayout::Draft {
  const Paragraph* paragraph;
  uint32_t first, endOfInk, end;
  float width;  // of text of size 1

  // The width if each digit were at least that wide.
  float WidthWithDigits(float digitWidth) const {
    float widest = width;
    for (uint32_t i = first; i < endOfInk; ++i) {
      const Cluster& cluster = paragraph->shaped.clusters[i];
      if (cluster.first >= '0' && cluster.first <= '9') widest += std::max(digitWidth - cluster.width, 0.0f);
    }
    return widest;
  }
};

TextLayout::TextLayout(std::string_view text, const TextStyle& style, const TextFrame& frame)
    : style_(style), font_(style.font) {
  if (!font_ && !Font::Fallbacks().empty()) font_ = Font::Fallbacks().front();
  if (!font_ || style.size <= 0) return;

  std::vector<Paragraph> paragraphs;
  for (size_t begin = 0; begin <= text.size();) {
    size_t end = std::min(text.find('\n', begin), text.size());
    paragraphs.push_back({static_cast<uint32_t>(begin), static_cast<uint32_t>(end),
                          Shape(text.substr(begin, end - begin), *font_)});
    begin = end + 1;
  }

  constexpr float tolerance = 0.01f;
  float spacing = style.letterSpacing / style.size;
  // So that a number keeps its size while it counts.
  const float digitWidth = frame.shrink && !frame.wrap ? WidestDigit(*font_) : 0;
  bool fits = false;
  auto draft = [&](float size) {
    bool wordBroken = false;
    float room = frame.wrap ? frame.box.width / size + tolerance : std::numeric_limits<float>::infinity();
    auto lines = BreakLines(paragraphs, room, spacing, wordBroken);
    float width = 0, height = font_->ascent() + font_->descent();
    for (const Draft& line : lines) width = std::max(width, line.WidthWithDigits(digitWidth));
    height += static_cast<float>(lines.size() - 1) * font_->lineHeight() * style.lineSpacing;
    fits = !wordBroken && width <= frame.box.width / size + tolerance &&
           height <= frame.box.height / size + tolerance;
    return lines;
  };
  auto lines = draft(style_.size);
  if (frame.shrink && !fits) {
    float small = std::min(frame.smallestSize, style.size), large = style.size;
    for (int i = 0; i < 10; ++i) {
      float size = (small + large) / 2;
      draft(size);
      (fits ? small : large) = size;
    }
    if (small <= 0) return;  // there is no room at all
    lines = draft(small);
    float scale = small / style.size;
    for (float* part : {&style_.size, &style_.outlineWidth, &style_.shadowOffset.x, &style_.shadowOffset.y,
                        &style_.shadowBlur, &style_.letterSpacing}) {
      *part *= scale;
    }
  }
  Place(lines, frame);
}

std::vector<TextLayout::Draft> TextLayout::BreakLines(const std::vector<Paragraph>& paragraphs, float width,
                                                      float spacing, bool& wordBroken) {
  std::vector<Draft> lines;
  for (const Paragraph& paragraph : paragraphs) {
    uint32_t first = 0;
    do {
      lines.push_back(NextLine(paragraph, first, width, spacing, wordBroken));
      first = lines.back().end;
    } while (first < paragraph.shaped.clusters.size());
  }
  return lines;
}

// As many words as there is room for. One that is too long for a whole line is broken.
TextLayout::Draft TextLayout::NextLine(const Paragraph& paragraph, uint32_t first, float width, float spacing,
                                       bool& wordBroken) {
  auto& clusters = paragraph.shaped.clusters;
  Draft line{&paragraph, first, first, first, 0};
  Draft upToBreak = line;  // the line, if it ended at the last place where it may
  float reached = 0;
  for (uint32_t i = first; i < clusters.size(); ++i) {
    if (i > first && MayBreakBetween(clusters[i - 1].last, clusters[i].first)) upToBreak = line;
    bool ink = !IsBlank(clusters[i].first);
    reached += clusters[i].width;
    if (ink && reached > width && i > first) {
      if (upToBreak.end > first) return upToBreak;
      wordBroken = true;
      return line;
    }
    line.end = i + 1;
    if (ink) {
      line.endOfInk = i + 1;
      line.width = reached;
    }
    reached += spacing;
  }
  return line;
}

void TextLayout::Place(const std::vector<Draft>& drafts, const TextFrame& frame) {
  const Rect& box = frame.box;
  float size = style_.size, lineHeight = font_->lineHeight() * style_.lineSpacing * size;
  float height =
      (font_->ascent() + font_->descent()) * size + static_cast<float>(drafts.size() - 1) * lineHeight;
  float spare = box.height - height;
  float top = box.y + box.height;
  if (frame.verticalAlign == VerticalAlign::Middle) top -= spare / 2;
  if (frame.verticalAlign == VerticalAlign::Bottom) top -= spare;

  float leftmost = std::numeric_limits<float>::infinity(), rightmost = -leftmost;
  float baseline = top - font_->ascent() * size;
  for (const Draft& draft : drafts) {
    const ShapedText& shaped = draft.paragraph->shaped;
    float width = draft.width * size, x = box.x;
    if (frame.align == Align::Center) x += (box.width - width) / 2;
    if (frame.align == Align::Right) x += box.width - width;
    leftmost = std::min(leftmost, x);
    rightmost = std::max(rightmost, x + width);

    Line line{};
    line.baseline = baseline;
    line.firstLetter = static_cast<uint32_t>(letters_.size());
    line.firstStop = static_cast<uint32_t>(stops_.size());
    stops_.resize(stops_.size() + draft.end - draft.first);
    uint32_t base = draft.paragraph->begin;
    auto put = [&](uint32_t i, float at) {
      const Cluster& cluster = shaped.clusters[i];
      float right = at + cluster.width * size;
      stops_[line.firstStop + i - draft.first] = {base + cluster.begin, base + cluster.end, at, right,
                                                  cluster.level % 2 == 1};
      for (uint32_t l = cluster.firstLetter; l < cluster.firstLetter + cluster.letterCount; ++l) {
        auto& letter = shaped.letters[l];
        letters_.push_back({letter.font, letter.index, Vector2(at, baseline) + letter.offset * size});
      }
      return right + style_.letterSpacing;
    };
    float left = x;
    for (uint32_t i : VisualOrder(shaped, draft.first, draft.endOfInk)) x = put(i, x);
    // Blanks at the end extend beyond the line, on the side where it ends.
    for (uint32_t i = draft.endOfInk; i < draft.end; ++i) {
      if (shaped.rightToLeft) {
        left -= shaped.clusters[i].width * size + style_.letterSpacing;
        put(i, left);
      } else {
        x = put(i, x);
      }
    }
    line.endLetter = static_cast<uint32_t>(letters_.size());
    line.endStop = static_cast<uint32_t>(stops_.size());
    line.begin = draft.first < shaped.clusters.size() ? base + shaped.clusters[draft.first].begin : base;
    line.end = draft.end > draft.first ? base + shaped.clusters[draft.end - 1].end : line.begin;
    lines_.push_back(line);
    baseline -= lineHeight;
  }
  bounds_ = {leftmost, top - height, rightmost - leftmost, height};
}

void TextLayout::Build(MeshBuilder& mesh) const {
  const TextStyle& style = style_;
  if (style.shadowColor.a > 0) {
    AddLayer(mesh, style.shadowColor, style.shadowColor, style.outlineWidth, style.shadowBlur,
             style.shadowOffset);
  }
  if (style.outlineWidth > 0) {
    AddLayer(mesh, style.outlineColor, style.outlineColor, style.outlineWidth, 0, {0, 0});
  }
  AddLayer(mesh, style.color, style.bottomColor.value_or(style.color), 0, 0, {0, 0});
}

// Adds all letters once, as a shadow, as outlines or as the letters themselves. The colour changes from their
// top to the baseline. Points that are farther from a letter than its distance field reaches can't be drawn,
// so very wide outlines get narrower.
void TextLayout::AddLayer(MeshBuilder& mesh, const Color& top, const Color& bottom, float thicker, float soft,
                          Vector2 offset) const {
  constexpr float rim = 3;  // texels that a sharp edge needs to be smooth when it is drawn small
  float texels = Glyphs::texelsPerSize / style_.size;
  soft = std::min(soft * texels, Glyphs::reach);
  thicker = std::min(thicker * texels, Glyphs::reach - soft / 2 - 1);
  float crop = std::max(Glyphs::reach - thicker - soft / 2 - rim, 0.0f);

  for (const Line& line : lines_) {
    auto colorAt = [&](float y) {
      return Color32(LerpUnclamped(bottom, top, (y - line.baseline) / (font_->capHeight() * style_.size)));
    };
    for (uint32_t i = line.firstLetter; i < line.endLetter; ++i) {
      const Letter& letter = letters_[i];
      const Glyphs::Glyph& glyph = Glyphs::Get(*letter.font, letter.index);
      if (glyph.texels.width <= 0) continue;
      Vector2 size(glyph.texels.width - 2 * crop, glyph.texels.height - 2 * crop);
      Vector2 from = letter.origin + (glyph.corner + crop) / texels, to = from + size / texels;
      Vector2 uvFrom = glyph.texels.Min() + crop, uvTo = uvFrom + size;

      Vertex vertex;
      vertex.uv[1] = {thicker, soft};
      auto corner = [&](float x, float y, float u, float v) {
        vertex.position = {x + offset.x, y + offset.y, 0};
        vertex.color = colorAt(y);
        vertex.uv[0] = {u, v};
        return vertex;
      };
      mesh.AddQuad({corner(from.x, from.y, uvFrom.x, uvFrom.y), corner(from.x, to.y, uvFrom.x, uvTo.y),
                    corner(to.x, to.y, uvTo.x, uvTo.y), corner(to.x, from.y, uvTo.x, uvFrom.y)});
    }
  }
}

std::pair<size_t, size_t> TextLayout::LineAt(int line) const {
  auto& at = lines_[static_cast<size_t>(line)];
  return {at.begin, at.end};
}

TextLayout::Caret TextLayout::CaretAt(size_t place) const {
  if (lines_.empty()) return {{0, 0}, 0};
  const Line* at = &lines_.front();
  for (const Line& line : lines_) {
    if (line.begin <= place) at = &line;
  }
  float x = bounds_.x + bounds_.width / 2;
  for (uint32_t i = at->firstStop; i < at->endStop; ++i) {
    const Stop& stop = stops_[i];
    if (place < stop.begin) break;
    float part =
        std::min(static_cast<float>(place - stop.begin) / static_cast<float>(stop.end - stop.begin), 1.0f);
    x = stop.rightToLeft ? LerpUnclamped(stop.right, stop.left, part)
                         : LerpUnclamped(stop.left, stop.right, part);
  }
  float descent = font_->descent() * style_.size;
  return {{x, at->baseline - descent}, font_->ascent() * style_.size + descent};
}

size_t TextLayout::PlaceAt(Vector2 point) const {
  const Line* at = nullptr;
  for (const Line& line : lines_) {
    float above = line.baseline + font_->ascent() * style_.size;
    if (!at || point.y < above) at = &line;
  }
  if (!at) return 0;
  size_t place = at->begin;
  float nearest = std::numeric_limits<float>::infinity();
  auto consider = [&](float x, size_t there) {
    if (std::abs(point.x - x) >= nearest) return;
    nearest = std::abs(point.x - x);
    place = there;
  };
  for (uint32_t i = at->firstStop; i < at->endStop; ++i) {
    const Stop& stop = stops_[i];
    consider(stop.rightToLeft ? stop.right : stop.left, stop.begin);
    consider(stop.rightToLeft ? stop.left : stop.right, stop.end);
  }
  return place;
}

}  // namespace engine
