#include "engine/draw/Shaping.h"

#include <fribidi.h>
#include <hb.h>

#include <algorithm>

namespace engine {
namespace {

struct Characters {
  std::vector<uint32_t> codes;
  std::vector<uint32_t> begin;  // the byte that each starts at, and the text's length at the end

  size_t size() const { return codes.size(); }
};

// How many bytes follow the first one of a character in UTF-8; -1 where none begins.
int FollowingBytes(uint8_t first) {
  if (first < 0x80) return 0;
  if (first < 0xC2) return -1;
  if (first < 0xE0) return 1;
  if (first < 0xF0) return 2;
  return first < 0xF5 ? 3 : -1;
}

Characters Decode(std::string_view text) {
  constexpr uint32_t unreadable = 0xFFFD;
  Characters characters;
  for (size_t i = 0; i < text.size();) {
    characters.begin.push_back(static_cast<uint32_t>(i));
    auto first = static_cast<uint8_t>(text[i++]);
    int more = FollowingBytes(first);
    uint32_t code = more > 0 ? first & (0x3Fu >> more) : first;
    for (; more > 0 && i < text.size() && (text[i] & 0xC0) == 0x80; --more) {
      code = code << 6 | (static_cast<uint8_t>(text[i++]) & 0x3F);
    }
    if (code < ' ' || code == 0x7F) code = ' ';  // tabs and the like, for which fonts have no sign
    characters.codes.push_back(more ? unreadable : code);
  }
  characters.begin.push_back(static_cast<uint32_t>(text.size()));
  return characters;
}

// Marks and joiners belong to the character before them, and are drawn with its font.
bool Continues(uint32_t code) {
  auto category = hb_unicode_general_category(hb_unicode_funcs_get_default(), code);
  return category == HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK ||
         category == HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK ||
         category == HB_UNICODE_GENERAL_CATEGORY_FORMAT;
}

const Font* FontFor(uint32_t code, const Font& wanted) {
  if (wanted.Has(code)) return &wanted;
  for (const Font* font : Font::Fallbacks()) {
    if (font->Has(code)) return font;
  }
  return &wanted;  // which then shows its sign for missing characters
}

// Signs that all scripts share count as part of the script around them.
hb_script_t ScriptOf(uint32_t code, hb_script_t before) {
  hb_script_t script = hb_unicode_script(hb_unicode_funcs_get_default(), code);
  bool shared = script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED || script == HB_SCRIPT_UNKNOWN;
  return shared ? before : script;
}

// One font, one script, one direction.
struct Run {
  size_t begin, end;
  const Font* font;
  hb_script_t script;
  FriBidiLevel level;
};

std::vector<Run> SplitIntoRuns(const Characters& characters, const std::vector<FriBidiLevel>& levels,
                               const Font& font) {
  std::vector<Run> runs;
  for (size_t i = 0; i < characters.size(); ++i) {
    uint32_t code = characters.codes[i];
    Run* last = runs.empty() ? nullptr : &runs.back();
    if (last && Continues(code)) {
      last->end = i + 1;
      continue;
    }
    Run next{i, i + 1, FontFor(code, font), ScriptOf(code, last ? last->script : HB_SCRIPT_COMMON),
             levels[i]};
    if (last && last->script == HB_SCRIPT_COMMON) last->script = next.script;
    if (last && last->font == next.font && last->script == next.script && last->level == next.level) {
      last->end = i + 1;
    } else {
      runs.push_back(next);
    }
  }
  return runs;
}

void ShapeRun(const Run& run, const Characters& characters, hb_buffer_t* buffer, ShapedText& text) {
  bool rightToLeft = run.level % 2;
  hb_buffer_clear_contents(buffer);
  hb_buffer_add_codepoints(buffer, characters.codes.data(), static_cast<int>(characters.size()),
                           static_cast<unsigned>(run.begin), static_cast<int>(run.end - run.begin));
  hb_buffer_set_direction(buffer, rightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
  hb_buffer_set_script(buffer, run.script);
  hb_buffer_guess_segment_properties(buffer);
  hb_shape(run.font->shaper(), buffer, nullptr, 0);

  unsigned count;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
  constexpr float unit = 1.0f / Font::shaperUnits;
  size_t firstOfRun = text.clusters.size();
  for (unsigned i = 0; i < count;) {
    uint32_t start = infos[i].cluster;  // the number of its first character
    Cluster cluster{
        start, 0, static_cast<uint32_t>(text.letters.size()), 0, 0, 0, 0, static_cast<uint8_t>(run.level)};
    for (; i < count && infos[i].cluster == start; ++i) {
      Vector2 offset(static_cast<float>(places[i].x_offset), static_cast<float>(places[i].y_offset));
      text.letters.push_back({run.font, infos[i].codepoint, offset * unit + Vector2(cluster.width, 0)});
      cluster.width += static_cast<float>(places[i].x_advance) * unit;
      ++cluster.letterCount;
    }
    text.clusters.push_back(cluster);
  }
  // So far the clusters run from left to right. From here on they are in the order of the text.
  if (rightToLeft)
    std::reverse(text.clusters.begin() + static_cast<ptrdiff_t>(firstOfRun), text.clusters.end());
  for (size_t i = firstOfRun; i < text.clusters.size(); ++i) {
    Cluster& cluster = text.clusters[i];
    size_t begin = cluster.begin, end = i + 1 < text.clusters.size() ? text.clusters[i + 1].begin : run.end;
    cluster.first = characters.codes[begin];
    cluster.last = characters.codes[end - 1];
    cluster.begin = characters.begin[begin];
    cluster.end = characters.begin[end];
  }
}

}  // namespace

ShapedText Shape(std::string_view text, const Font& font) {
  ShapedText shaped;
  Characters characters = Decode(text);
  if (!characters.size()) return shaped;

  auto length = static_cast<FriBidiStrIndex>(characters.size());
  std::vector<FriBidiCharType> types(characters.size());
  std::vector<FriBidiBracketType> brackets(characters.size());
  std::vector<FriBidiLevel> levels(characters.size());
  FriBidiParType direction = FRIBIDI_PAR_ON;  // that of the first character that has one
  fribidi_get_bidi_types(characters.codes.data(), length, types.data());
  fribidi_get_bracket_types(characters.codes.data(), length, types.data(), brackets.data());
  if (!fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), length, &direction,
                                           levels.data())) {
    return shaped;  // out of memory
  }
  shaped.rightToLeft = FRIBIDI_IS_RTL(direction);

  hb_buffer_t* buffer = hb_buffer_create();
  for (const Run& run : SplitIntoRuns(characters, levels, font)) ShapeRun(run, characters, buffer, shaped);
  hb_buffer_destroy(buffer);
  return shaped;
}

float WidestDigit(const Font& font) {
  hb_position_t widest = 0;
  for (hb_codepoint_t digit = '0', letter = 0; digit <= '9'; ++digit) {
    if (hb_font_get_nominal_glyph(font.shaper(), digit, &letter))
      widest = std::max(widest, hb_font_get_glyph_h_advance(font.shaper(), letter));
  }
  return static_cast<float>(widest) / Font::shaperUnits;
}

// Reverses everything at a level or above, from the highest level down to 1.
std::vector<uint32_t> VisualOrder(const ShapedText& text, uint32_t first, uint32_t end) {
  std::vector<uint32_t> order;
  int highest = 0;
  for (uint32_t i = first; i < end; ++i) {
    order.push_back(i);
    highest = std::max<int>(highest, text.clusters[i].level);
  }
  for (int level = highest; level > 0; --level) {
    for (size_t i = 0; i < order.size(); ++i) {
      size_t begin = i;
      while (i < order.size() && text.clusters[order[i]].level >= level) ++i;
      std::reverse(order.begin() + static_cast<ptrdiff_t>(begin), order.begin() + static_cast<ptrdiff_t>(i));
    }
  }
  return order;
}

}  // namespace engine
