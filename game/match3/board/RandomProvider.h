// A seeded random source. Each board has two of them (Match3Board.h), and the rules use no others, so a game
// with the same seed and the same moves repeats.
#pragma once

#include "engine/base/Random.h"

namespace QvMatch3 {

class RandomProvider {
 public:
  virtual ~RandomProvider() = default;

  int seed() const { return internalSeed_; }
  void SetSeed(int seed) {
    internalSeed_ = seed;
    source_.Seed(static_cast<uint32_t>(seed));
  }

  // Each call makes exactly one draw, even if only one result is possible. Tests may override these to record
  // the draws.
  virtual int Range(int min, int max) { return source_.Range(min, max); }        // max excluded
  virtual float Range(float min, float max) { return source_.Range(min, max); }  // max included

 private:
  int internalSeed_ = 0;
  engine::Random source_;
};

}  // namespace QvMatch3
