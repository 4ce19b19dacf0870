// Shows at the start of a stage which gifts come to the board, and goes by itself. The rules place them a
// moment later than they would without gifts: boardAnimationSettings of the tuning.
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
