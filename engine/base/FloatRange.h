// A range of durations, speeds or intensities in the tuning. min may exceed max: the range then runs
// downward.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Maths.h"

namespace QvMatch3 {

struct FloatRange {
  float min = 0, max = 0;

  // Draws once from source. Pass the board's RandomProvider where the result can change the board.
  template <class Source>
  float Random(Source& source) const {
    return source.Range(min, max);
  }

  float Lerp(float t) const { return engine::Lerp(min, max, t); }
  float InverseLerp(float value) const { return engine::InverseLerp(min, max, value); }

  bool operator==(const FloatRange&) const = default;

  FIELDS(min, max)
};

}  // namespace QvMatch3
