#include "engine/draw/Sprite.h"

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"

namespace engine {
namespace {

// The contents of the file beside a picture.
struct Facts {
  Vector4 border{0}, margin{0};  // left, bottom, right, top
  std::string middle = "stretch";
  float pixelsPerUnit = 1;

  FIELDS(border, margin, middle, pixelsPerUnit)
};

void ReadFacts(const std::string& file, Facts& facts) {
  auto text = Content::Read(file);
  if (!text) return;
  FieldReader reader(file);
  try {
    ValueTypeOf<Facts>().Read(&facts, ParseJson(*text), reader);
    if (facts.middle != "stretch" && facts.middle != "tile")
      reader.Error("\"middle\" is \"stretch\" or \"tile\"");
    if (facts.pixelsPerUnit <= 0) {
      reader.Error("\"pixelsPerUnit\" is above 0");
      facts.pixelsPerUnit = 1;
    }
  } catch (const std::exception& mistake) {
    reader.Error(mistake.what());
  }
}

Sprite::Edges ToEdges(const Vector4& v) {
  return {v.x, v.y, v.z, v.w};
}

}  // namespace

std::unique_ptr<Sprite> Sprite::FromFile(const std::string& name) {
  Texture* texture = LoadAsset<Texture>(name);
  if (!texture) return nullptr;
  auto sprite = std::make_unique<Sprite>(texture);
  Facts facts;
  ReadFacts(Concat("pictures/", name.substr(0, name.rfind('/')), ".json"), facts);
  ReadFacts(Concat("pictures/", name, ".json"), facts);
  sprite->border = ToEdges(facts.border);
  sprite->margin = ToEdges(facts.margin);
  sprite->tileMiddle = facts.middle == "tile";
  sprite->pixelsPerUnit = facts.pixelsPerUnit;
  return sprite;
}

Sprite::Sprite(Texture* texture) : texture(texture) {
  if (texture) rect = {0, 0, static_cast<float>(texture->width()), static_cast<float>(texture->height())};
}

Rect Sprite::bounds() const {
  Vector2 units = size() / pixelsPerUnit;
  return {-units.x / 2, -units.y / 2, units.x, units.y};
}

Rect Sprite::Uv(const Rect& part) const {
  Vector2 whole = texture ? Vector2(texture->width(), texture->height()) : size();
  return {(rect.x + part.x) / whole.x, (rect.y + part.y) / whole.y, part.width / whole.x,
          part.height / whole.y};
}

}  // namespace engine
