#include "engine/draw/Glyphs.h"

#include <ft2build.h>

#include <cstring>
#include <map>

#include "engine/base/Static.h"
#include "engine/draw/Device.h"
#include "engine/draw/DistanceField.h"
#include "engine/draw/Shelves.h"
#include FT_FREETYPE_H

namespace engine {
namespace {

constexpr int textureWidth = 2048, firstHeight = 256, mostHeight = 4096;

class GlyphTexture : public Texture {
 public:
  GlyphTexture() : Texture(textureWidth, firstHeight), texels_(size_t{textureWidth} * firstHeight) {}

  // nullopt if there is no more room.
  std::optional<Shelves::Place> Add(int width, int height, const std::vector<uint8_t>& texels) {
    auto place = shelves_.Add(width, height);
    while (!place && height_ < mostHeight) {
      height_ *= 2;
      shelves_.GrowTo(height_);
      texels_.resize(size_t{textureWidth} * height_);
      object_ = {};
      place = shelves_.Add(width, height);
    }
    if (!place) return {};
    for (int row = 0; row < height; ++row) {
      std::memcpy(&texels_[size_t{textureWidth} * (place->y + row) + place->x],
                  &texels[static_cast<size_t>(width) * row], static_cast<size_t>(width));
    }
    changedFrom_ = std::min(changedFrom_, place->y);
    changedTo_ = std::max(changedTo_, place->y + height);
    return place;
  }

  void Clear() { shelves_.Clear(); }

  const DeviceObject& OnDevice(Device& device) override {
    if (!object_.Lives()) {
      object_ = device.MakeTexture(textureWidth, height_, Device::Format::Grey, 1);
      changedFrom_ = 0;
      changedTo_ = height_;
    }
    if (changedFrom_ < changedTo_) {
      device.ChangeGreys(object_, {0, changedFrom_, textureWidth, changedTo_ - changedFrom_},
                         &texels_[size_t{textureWidth} * changedFrom_]);
    }
    changedFrom_ = mostHeight;
    changedTo_ = 0;
    return object_;
  }

 private:
  std::vector<uint8_t> texels_;
  Shelves shelves_{textureWidth, firstHeight};
  int changedFrom_ = mostHeight, changedTo_ = 0;  // rows that are not on the device yet
};

struct State {
  std::unique_ptr<GlyphTexture> texture;
  std::unique_ptr<Material> material;
  std::map<std::pair<const Font*, uint32_t>, Glyphs::Glyph> glyphs;
  int version = 0;
};

Static<State> state;

GlyphTexture& Letters() {
  if (!state->texture) state->texture = std::make_unique<GlyphTexture>();
  return *state->texture;
}

Glyphs::Glyph Draw(const Font& font, uint32_t index) {
  constexpr int fineness = 3;  // pixels a texel, for exact distances
  FT_Face face = font.outlines();
  FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(Glyphs::texelsPerSize) * fineness);
  if (FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING | FT_LOAD_RENDER)) return {};
  const FT_Bitmap& drawn = face->glyph->bitmap;
  if (!drawn.width || !drawn.rows) return {};

  DistanceField field(
      {drawn.buffer, static_cast<int>(drawn.width), static_cast<int>(drawn.rows), drawn.pitch}, fineness,
      static_cast<int>(Glyphs::reach));
  int width = field.width, height = field.height;
  std::vector<uint8_t> texels;
  for (int y = height; y-- > 0;) {  // the letter's rows go from the top
    for (int x = 0; x < width; ++x) {
      float inside = Glyphs::reach - field.distances[static_cast<size_t>(y) * width + x];
      texels.push_back(static_cast<uint8_t>(Clamp01(inside / (Glyphs::reach + Glyphs::depth)) * 255 + 0.5f));
    }
  }

  auto place = Letters().Add(width, height, texels);
  if (!place) {
    Letters().Clear();
    state->glyphs.clear();
    ++state->version;
    place = Letters().Add(width, height, texels);
    if (!place) return {};  // larger than the whole texture: the font is damaged
  }
  return {
      {static_cast<float>(place->x), static_cast<float>(place->y), static_cast<float>(width),
       static_cast<float>(height)},
      {static_cast<float>(face->glyph->bitmap_left) / fineness - Glyphs::reach,
       static_cast<float>(face->glyph->bitmap_top) / fineness + Glyphs::reach - static_cast<float>(height)}};
}

}  // namespace

Texture* Glyphs::texture() {
  return &Letters();
}

Material& Glyphs::material() {
  if (!state->material) {
    state->material = std::make_unique<Material>();
    state->material->shader = "Text";
  }
  return *state->material;
}

const Glyphs::Glyph& Glyphs::Get(const Font& font, uint32_t index) {
  static const Glyph blank{};
  if (!Device::Current()) return blank;  // there is no screen
  auto found = state->glyphs.find({&font, index});
  if (found != state->glyphs.end()) return found->second;
  Glyph drawn = Draw(font, index);  // which may empty the list
  return state->glyphs[{&font, index}] = drawn;
}

int Glyphs::version() {
  return state->version;
}

}  // namespace engine
