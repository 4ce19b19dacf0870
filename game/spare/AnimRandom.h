// Random numbers for visual effects, which don't affect those that decide a game.
#pragma once

#include "engine/base/Random.h"
#include "game/Engine.h"

namespace AnimRandom {

inline float Range(float min, float max) {
  return Random::Looks().Range(min, max);
}
inline int Range(int min, int max) {
  return Random::Looks().Range(min, max);
}

}  // namespace AnimRandom
