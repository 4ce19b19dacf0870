#include "engine/draw/ColorKeys.h"

#include "engine/base/Json.h"

namespace engine {

void ColorKeys::ReadStored(const Json& stored, FieldReader& reader) {
  keys.clear();
  if (!stored.is_array()) return reader.Error("expected a list of pairs: [place, colour]");
  for (const Json& entry : stored) {
    if (!entry.is_array() || entry.size() != 2) return reader.Error("expected a pair: [place, colour]");
    Key& key = keys.emplace_back();
    ValueTypeOf<float>().Read(&key.place, entry[0], reader);
    ValueTypeOf<Color>().Read(&key.color, entry[1], reader);
    if (keys.size() > 1 && key.place < keys[keys.size() - 2].place) reader.Error("the places must increase");
  }
}

void ColorKeys::WriteStored(Json& stored) const {
  stored = Json::array();
  for (const Key& key : keys) {
    Json color;
    ValueTypeOf<Color>().Write(&key.color, color);
    stored.push_back({key.place, color});
  }
}

}  // namespace engine
