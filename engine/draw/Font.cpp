#include "engine/draw/Font.h"

#include <ft2build.h>
#include <hb.h>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include FT_FREETYPE_H
#include FT_TRUETYPE_TABLES_H

namespace engine {
namespace {

// Nearly all of Europe, then Arabic, then Chinese.
constexpr const char* fallbackNames[] = {"NotoSans-Bold", "NotoSansArabic-Bold", "NotoSansCJKsc-Bold"};

FT_Library Library() {
  static FT_Library library = [] {
    FT_Library made = nullptr;
    FT_Init_FreeType(&made);
    return made;
  }();
  return library;
}

struct FallbackList {
  bool loaded = false;
  std::vector<Font*> fonts;
};

Static<FallbackList> fallbacks;

}  // namespace

std::unique_ptr<Font> Font::FromFile(const std::string& name) {
  for (const char* ending : {".otf", ".ttf"}) {
    std::string file = Concat("fonts/", name, ending);
    auto bytes = Content::Read(file);
    if (!bytes) continue;
    std::unique_ptr<Font> font(new Font);
    font->file_ = std::move(*bytes);
    auto* start = reinterpret_cast<const FT_Byte*>(font->file_.data());
    if (FT_New_Memory_Face(Library(), start, static_cast<FT_Long>(font->file_.size()), 0, &font->outlines_)) {
      Log::Error(file, ": this is not a font, or it is damaged");
      return nullptr;
    }
    auto size = static_cast<float>(font->outlines_->units_per_EM);
    font->ascent_ = static_cast<float>(font->outlines_->ascender) / size;
    font->descent_ = static_cast<float>(-font->outlines_->descender) / size;
    font->gap_ = static_cast<float>(font->outlines_->height) / size - font->ascent_ - font->descent_;

    auto* facts = static_cast<TT_OS2*>(FT_Get_Sfnt_Table(font->outlines_, FT_SFNT_OS2));
    if (facts && facts->version >= 2 && facts->sCapHeight > 0) {
      font->capHeight_ = static_cast<float>(facts->sCapHeight) / size;
    }

    hb_blob_t* blob = hb_blob_create(font->file_.data(), static_cast<unsigned>(font->file_.size()),
                                     HB_MEMORY_MODE_READONLY, nullptr, nullptr);
    hb_face_t* face = hb_face_create(blob, 0);
    font->shaper_ = hb_font_create(face);
    hb_font_set_scale(font->shaper_, shaperUnits, shaperUnits);
    hb_face_destroy(face);
    hb_blob_destroy(blob);
    return font;
  }
  return nullptr;
}

Font::~Font() {
  if (shaper_) hb_font_destroy(shaper_);
  if (outlines_) FT_Done_Face(outlines_);
}

const std::vector<Font*>& Font::Fallbacks() {
  if (!fallbacks->loaded) {
    fallbacks->loaded = true;
    for (const char* name : fallbackNames) {
      if (Font* font = LoadAsset<Font>(name)) {
        fallbacks->fonts.push_back(font);
      } else {
        Log::Error("fonts/", name, ": this font is missing, so some scripts can't be shown");
      }
    }
  }
  return fallbacks->fonts;
}

bool Font::Has(char32_t character) const {
  return FT_Get_Char_Index(outlines_, character) != 0;
}

}  // namespace engine
