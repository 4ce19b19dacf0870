// Monsters. Each one stands on a rectangle of cells, which take no part in the game until it leaves. Pieces
// of a monster's colour that are destroyed anywhere fly to it. When it has eaten enough, it leaves, frees its
// cells, and counts for its goal.
#pragma once

#include <vector>

#include "game/match3/levels/LevelDefinition.h"
#include "game/match3/pieces/Blocker.h"

namespace QvMatch3 {

// Marks a cell that a monster stands on.
class MonsterElementSlotComponent final : public Blocker {
 public:
  MonsterElementSlotComponent() : Blocker(ClosesSlot | NoPowerupCreated | Occupies | RidesBelt, 1000) {}
};

// One monster.
class MonsterElementPieces {
 public:
  LevelDefinition::MonsterElement element;
  std::vector<MonsterElementSlotComponent*> slotComponents;
  Shown shown;
  int collectedCount = 0;              // pieces eaten
  int collectedAnimationsStarted = 0;  // including pieces on their way

  void Init(Match3Game& game, const LevelDefinition::MonsterElement& element);

  bool isMoreChipsRequiredToCollect() const {
    return std::max(collectedCount, collectedAnimationsStarted) < element.numberToCollect;
  }
  bool isCollected() const { return collectedCount >= element.numberToCollect; }

  void OnStartCollectAnimation() { ++collectedAnimationsStarted; }
  void OnCollected(Match3Game& game);  // a piece has arrived

 private:
  void Leave(Match3Game& game);
};

class MonsterElements {
 public:
  std::vector<MonsterElementPieces*> pieces;

  void Init(Match3Game& game, const LevelDefinition& level);
  void AddToGoalsAtStart(Match3Game& game) const;

  // The monster that wants a piece of this kind next.
  MonsterElementPieces* GetPieceThatNeedsFeeding(const ChipTypeDef& what) const;
  bool IsCompatibleWithPickupGoal(const Slot& slot, const ChipTypeDef& what) const;
};

}  // namespace QvMatch3
