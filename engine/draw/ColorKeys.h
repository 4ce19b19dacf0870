// A colour that changes between 0 and 1: over a lifetime, or from the head of a trail to its end. In content
// a list of places with their colours, [[0, "#FFFFFF"], [1, "#FFFFFF00"]]. Without keys it is white.
#pragma once

#include "engine/base/Fields.h"

namespace engine {

class ColorKeys {
 public:
  struct Key {
    float place = 0;
    Color color;

    bool operator==(const Key&) const = default;
    FIELDS(place, color)
  };

  std::vector<Key> keys;  // in order

  Color At(float place) const {
    if (keys.empty()) return {};
    size_t next = 0;
    while (next < keys.size() && keys[next].place <= place) ++next;
    if (next == 0) return keys.front().color;
    if (next == keys.size()) return keys.back().color;
    const Key &before = keys[next - 1], &after = keys[next];
    return Lerp(before.color, after.color, (place - before.place) / (after.place - before.place));
  }

  bool operator==(const ColorKeys&) const = default;
  void ReadStored(const Json& stored, FieldReader& reader);
  void WriteStored(Json& stored) const;
  FIELDS(keys)
};

inline Color operator*(const Color& a, const Color& b) {
  return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
}

}  // namespace engine
