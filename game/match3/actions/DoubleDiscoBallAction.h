// Two disco balls that are swapped destroy the whole board:
//
// 1. They whirl around each other, closer and closer.
// 2. Meanwhile lightning strikes one colour after the other, until every piece glows.
// 3. They burst, and everything is destroyed, from the middle outward.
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
  std::vector<Vector3> starts_;  // where the balls were last seen, relative to the middle

  Steps Run() override;
  void Whirl(float time);
  void Burst();
};

}  // namespace QvMatch3
