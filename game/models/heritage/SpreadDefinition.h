// How far the aim deviates in a level or room, depending on the length of the shot.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels::Snooker {

struct SpreadDefinition final {
  struct FloatRange final {
    float min = 0;
    float max = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, min), (2, max))
  };

  struct RangedPoint final {
    Nested<FloatRange> value;
    Nested<FloatRange> range;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, value), (2, range))
  };

  struct SpreadRangePoint final {
    Nested<RangedPoint> spread;
    Nested<RangedPoint> alphaTop;
    Nested<RangedPoint> alphaBottom;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, spread), (2, alphaTop), (3, alphaBottom))
  };

  struct LengthSpreadRange final {
    Nested<SpreadRangePoint> min;
    Nested<SpreadRangePoint> max;
    int32_t spreadType = 0;
    Nested<FloatRange> lengthRange;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, min), (2, max), (3, spreadType), (4, lengthRange))
  };

  bool useInTopView = false;
  bool useInBottomView = false;
  Nested<LengthSpreadRange> spreadRange;
  bool useTopSpreadRange = false;
  Nested<LengthSpreadRange> topSpreadRange;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, useInTopView), (2, useInBottomView), (3, spreadRange), (4, useTopSpreadRange),
                (5, topSpreadRange))
};

}  // namespace ProtoModels::Snooker
