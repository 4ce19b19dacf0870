// Carries a collected piece off the board. The piece swells and is pushed away from where it was hit. Then it
// flies to its goal, to the moves, or into a monster. It is counted when it arrives.
#pragma once

#include "game/match3/actions/SteppedAction.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/pieces/MonsterElements.h"

namespace QvMatch3 {

class CollectGoalAction final : public SteppedAction {
 public:
  struct Params {
    CollectItemsGoal* goal = nullptr;  // null if the piece only feeds a monster or adds moves
    MonsterElementPieces* monsterToFeed = nullptr;
    Chip* chip = nullptr;
    Shown* moveTransform = nullptr;  // flies in place of the piece
    Slot* chipSlot = nullptr;
    std::vector<Slot*> otherAffectedSlots;  // locked for a moment, like chipSlot

    bool isExplosion = false;
    bool isMagicHat = false;
    IntVector2 explosionCentre;  // the piece is pushed away from there
    const SlotDestroyParams* destroyParams = nullptr;

    float delay = 0;
    bool skipScale = false;
    bool smallScale = false;
    int collectMoreMovesCount = 0;
  };

  const Params params;

  CollectGoalAction(Match3Game& game, const Params& params);

  void OnUpdate(float deltaTime) override;

 private:
  Shown& shown_;  // the thing that flies
  Lock& globalLock_;
  SlotComponentLock chipLock_;
  float lockedTime_ = 0;

  Steps Run() override;
  void ShowDestroyed();
  Steps ScaleUp();
  Steps Push();
  Steps Travel();
  void Arrive();
};

}  // namespace QvMatch3
