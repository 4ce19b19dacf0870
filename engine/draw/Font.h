// A typeface, from content/fonts/NAME.otf or .ttf. Characters that it lacks come from the fallback fonts, so
// that any text can be shown in any font. TextLayout.h arranges texts.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Assets.h"

struct hb_font_t;
struct FT_FaceRec_;

namespace engine {

class Font : public Asset {
 public:
  // nullptr if the file is missing, or is no font.
  static std::unique_ptr<Font> FromFile(const std::string& name);

  // In the order in which they are searched for a character. Missing fonts are left out.
  static const std::vector<Font*>& Fallbacks();

  ~Font() override;

  // Of a text at size 1.
  float ascent() const { return ascent_; }    // above the baseline
  float descent() const { return descent_; }  // below it
  float capHeight() const { return capHeight_; }
  float lineHeight() const { return ascent_ + descent_ + gap_; }

  bool Has(char32_t character) const;

  // For code that arranges and draws letters. The shaper measures in units of 1 / shaperUnits.
  static constexpr int shaperUnits = 1 << 16;
  hb_font_t* shaper() const { return shaper_; }
  FT_FaceRec_* outlines() const { return outlines_; }

 private:
  std::string file_;  // its bytes, which both libraries read from
  hb_font_t* shaper_ = nullptr;
  FT_FaceRec_* outlines_ = nullptr;
  float ascent_ = 1, descent_ = 0.25f, gap_ = 0, capHeight_ = 0.7f;

  Font() = default;
};

}  // namespace engine
