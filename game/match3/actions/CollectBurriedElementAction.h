// A buried item breaks out, swells and flies to its goal.
#pragma once

#include "game/match3/actions/SteppedAction.h"
#include "game/match3/pieces/BurriedElements.h"

namespace QvMatch3 {

class CollectBurriedElementAction final : public SteppedAction {
 public:
  struct Params {
    CollectItemsGoal* goal = nullptr;
    BurriedElementPiece* burriedElement = nullptr;  // either this or slotBurriedElement
    SlotBurriedElement* slotBurriedElement = nullptr;
    const SlotDestroyParams* destroyParams = nullptr;
    Slot* slotToLock = nullptr;
    IntVector2 explosionCentre;  // the item is pushed away from there
  };

  const Params params;

  CollectBurriedElementAction(Match3Game& game, const Params& params);

  void OnUpdate(float deltaTime) override;

 private:
  Shown& shown_;
  Lock& globalLock_;
  float lockedTime_ = 0;
  float scaleUpAngle_ = 0;  // how far the swelling has turned it

  Steps Run() override;
  Steps Swell();
  Steps Travel();
  Steps TravelWithJump();
  float TravelDuration(Vector3 from, Vector3 to) const;
};

}  // namespace QvMatch3
