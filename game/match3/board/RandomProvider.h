// The random source of one board. Every draw that can change the board comes from here, so that a game with
// the same seed and the same moves repeats.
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

  // One draw each, also where there is nothing to choose. A test may override them to see what is drawn.
  virtual int Range(int min, int max) { return source_.Range(min, max); }        // without max
  virtual float Range(float min, float max) { return source_.Range(min, max); }  // max included

 private:
  int internalSeed_ = 0;
  engine::Random source_;
};

}  // namespace QvMatch3
