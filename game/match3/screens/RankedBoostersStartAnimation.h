// Shows at the start of a stage which gifts are placed on the board, and disappears by itself. With gifts,
// the rules place boosters a moment later than without (boardAnimationSettings of the tuning).
#pragma once

#include "game/match3/screens/RankedBoostersContainer.h"

namespace QvMatch3 {

class RankedBoostersStartAnimation : public Component {
 public:
  Ref<RankedBoostersContainer> boosters;
  float timeToLive = 0;

  void Show(int rankLevel);

  void OnFrame() override;

  FIELDS(boosters, timeToLive)

 private:
  float time_ = 0;
};

}  // namespace QvMatch3
