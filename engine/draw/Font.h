// A typeface, from content/fonts/NAME.otf or .ttf. Characters that it lacks come from the fallback fonts, so
// that any text can be shown in any font. Text is set with TextLayout.h.
#pragma once

#include <memory>
#include <string>

#include "engine/base/Assets.h"

namespace engine {

class Font : public Asset {
 public:
  // none when there is no such file.
  static std::unique_ptr<Font> FromFile(const std::string& name);

  ~Font() override;

  // Of a text at size 1.
  float ascent() const;   // above the baseline
  float descent() const;  // below it
  float lineHeight() const;

 private:
  struct Face;

  explicit Font(std::unique_ptr<Face> face);

  std::unique_ptr<Face> face_;
};

}  // namespace engine
