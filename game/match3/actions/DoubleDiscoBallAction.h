// Two disco balls that were swapped take the whole board, and nothing else has such a show:
//
// 1. They whirl around each other, closer and closer.
// 2. Meanwhile lightning finds one colour after the other, until every piece glows.
// 3. They burst, and everything goes, from the middle outward.
#pragma once

#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

class DoubleDiscoBallAction final : public SteppedAction {
 public:
  struct Params {
    Slot* slot = nullptr;  // where they meet
    std::vector<Chip*> discoBalls;
    bool isHavingCarpet = false;
  };

  const Params params;

  DoubleDiscoBallAction(Match3Game& game, const Params& params);

 private:
  const DoubleDiscoBallSettings& settings_;
  std::vector<Vector3> starts_;  // where the balls were seen last, from the middle

  Steps Run() override;
  void Whirl(float time);
  void Burst();
};

}  // namespace QvMatch3
