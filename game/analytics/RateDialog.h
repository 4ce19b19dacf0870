// The player's answer when asked to rate the game.
#pragma once

#include "game/core/EventBase.h"

namespace Analytics {

struct RateDialog final : EventBase {
  int timesShown = 0;
  bool isLike = false, isGoingToRate = false;
};

}  // namespace Analytics
