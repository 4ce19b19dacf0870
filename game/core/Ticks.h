// Times as they are stored in saved documents: ticks of 100 ns. They follow the player's own clock, which the
// player can put back.
#pragma once

#include "engine/base/Clock.h"
#include "game/Engine.h"

namespace Ticks {

inline constexpr int64_t perSecond = 10'000'000;
inline constexpr int64_t perMinute = 60 * perSecond;
inline constexpr int64_t perHour = 60 * perMinute;
inline constexpr int64_t perDay = 24 * perHour;

inline bool IsToday(int64_t moment) {
  return moment / perDay == Clock::LocalTicks() / perDay;
}

}  // namespace Ticks
