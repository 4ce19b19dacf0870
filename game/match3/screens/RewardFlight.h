// How what was won gets to the home's panel: it leaves sideways, and arrives from below. The place that it
// flies to may still move: the panel drops in, or the window takes another shape.
#pragma once

#include "engine/base/Curve.h"
#include "engine/steps/Steps.h"
#include "game/economy/dialogs/CurrencyDisplay.h"

namespace QvMatch3 {

struct RewardFlight {
  float duration = 0;
  float endScale = 1;
  float turn = 0;  // degrees
  float bend = 0;  // 0 is straight on, 1 first sideways, then up
  Curve way;       // how much of it lies behind, over the share of the duration
};

Steps FlyTo(Ref<Transform> target, Ref<Transform> reward, RewardFlight flight);

// The display that a reward flies to. It says how much has arrived, whatever the wallet has and whenever the
// home brings its panel in, which would tell the whole sum at once.
class RewardDisplay {
 public:
  RewardDisplay() = default;
  RewardDisplay(CurrencyDisplay* display, int64_t count) : display_(display) { SetCount(count); }

  void SetCount(int64_t count) {
    count_ = count;
    Refresh();
  }
  void Refresh() const {  // in each frame, when all others have written
    if (display_) display_->DisplayCount(count_);
  }
  Steps Greet() const;  // its picture shines, and swells once

 private:
  Ref<CurrencyDisplay> display_;
  int64_t count_ = 0;
};

}  // namespace QvMatch3
