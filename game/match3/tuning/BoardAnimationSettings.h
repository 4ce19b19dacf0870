// How long the board waits for animations on the screen around it, which are made to fit these times.
#pragma once

#include "engine/base/Fields.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct BoardAnimationSettings {
  float shuffleBannerIn = 0.4f, shuffleBannerOut = 0.3f;
  float shuffleDuration = 1;  // between them, while the new colours show
  float shuffleTurn = 0;      // how long pieces shrink before they change, and how long they grow afterwards
  float wellDoneDuration = 1.5f;
  float longestParty = 30;     // how long a win may set off powerups; most take 6 seconds
  float giftBoosterDelay = 2;  // before the boosters of a gift

  FIELDS(shuffleBannerIn, shuffleBannerOut, shuffleDuration, shuffleTurn, wellDoneDuration, longestParty,
         giftBoosterDelay)
};

}  // namespace QvMatch3
