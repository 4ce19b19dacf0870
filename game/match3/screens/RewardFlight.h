// The flight of a won star or coin to the home's panel: it starts sideways, and arrives from below. The
// target may still move meanwhile, because the panel drops in or the window is resized.
#pragma once

#include "engine/base/Curve.h"
#include "engine/steps/Steps.h"
#include "game/economy/dialogs/CurrencyDisplay.h"

namespace QvMatch3 {

struct RewardFlight {
  float duration = 0;
  float endScale = 1;
  float turn = 0;  // degrees
  float bend = 0;  // 0: straight; 1: first sideways, then up
  Curve way;       // share of the way, over the share of the duration
};

Steps FlyTo(Ref<Transform> target, Ref<Transform> reward, RewardFlight flight);

// The counter that a reward flies to. It shows only as much as has arrived. Left alone, the home's panel
// would show the wallet's whole sum at once when it comes in.
class RewardDisplay {
 public:
  RewardDisplay() = default;
  RewardDisplay(CurrencyDisplay* display, int64_t count) : display_(display) { SetCount(count); }

  void SetCount(int64_t count) {
    count_ = count;
    Refresh();
  }
  void Refresh() const {  // call it late in each frame, after others have set the count
    if (display_) display_->DisplayCount(count_);
  }
  Steps Greet() const;  // its picture shines, and swells once

 private:
  Ref<CurrencyDisplay> display_;
  int64_t count_ = 0;
};

}  // namespace QvMatch3
