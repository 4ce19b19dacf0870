// A number or a colour that is fixed, or drawn at random between two. In content a single value, or a list of
// two: 3, [2, 4], "#FFE58A", ["#FFE58A", "#F2A92C"].
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Random.h"

namespace engine {

struct Between {
  float from = 0, to = 0;

  Between() = default;
  Between(float only) : from(only), to(only) {}
  Between(float from, float to) : from(from), to(to) {}

  float Draw(Random& random) const { return from == to ? from : random.Range(from, to); }

  bool operator==(const Between&) const = default;
  void ReadStored(const Json& stored, FieldReader& reader);
  void WriteStored(Json& stored) const;
  FIELDS(from, to)
};

struct ColorBetween {
  Color min, max;
  bool isRandom = false;  // false: always max

  Color Draw(Random& random) const { return isRandom ? Lerp(min, max, random.Value()) : max; }

  bool operator==(const ColorBetween&) const = default;
  void ReadStored(const Json& stored, FieldReader& reader);
  void WriteStored(Json& stored) const;
  FIELDS(min, max, isRandom)
};

}  // namespace engine
