// Goal items that are buried under the board. An item is dug out and collected as soon as nothing covers its
// cells any more: no colour slate, rock, snow, box or bubble.
//
// Items on a conveyor belt are components of their slot, so that the belt carries them along. They are
// collected by the next hit on their slot, if nothing lies over them.
#pragma once

#include <vector>

#include "game/match3/levels/LevelDefinition.h"
#include "game/match3/pieces/Blocker.h"

namespace QvMatch3 {

class BurriedElements;

PieceLook LookOfBurried(const LevelDefinition::BurriedElement& element);

// An item that doesn't ride a belt.
class BurriedElementPiece {
 public:
  LevelDefinition::BurriedElement elementDefinition;
  Shown shown;

  void Init(Match3Game& game, const LevelDefinition::BurriedElement& element);

  bool ContainsPosition(IntVector2 position) const { return elementDefinition.ContainsPosition(position); }

  // Collects the item if it is uncovered. Both may be null if it isn't known what uncovered it.
  void OnSlateDestroyed(Slot* destroyedSlot, SlotDestroyParams* destroyParams);

  void Wobble(const WobbleSettings& settings);
  void Update(float deltaTime);

  void RemoveFromElements();
  void RemoveFromGame();

 private:
  Match3Game* game_ = nullptr;
  WobbleAnimation wobbleAnimation_;

  bool IsCovered() const;
};

class BurriedElements {
 public:
  std::vector<BurriedElementPiece*> elementPieces;  // items that are still buried

  void Init(Match3Game& game, const LevelDefinition& level);
  void AddToGoalsAtStart(Match3Game& game) const;

  bool ContainsPosition(IntVector2 position) const;
  bool IsCompatibleWithPickupGoal(const Slot& slot, const ChipTypeDef& what) const;

  void OnSlateDestroyed(Slot& slot, SlotDestroyParams& destroyParams);
  void WobbleAll(const WobbleSettings& settings);
  void Update(float deltaTime);  // once in each step

 private:
  template <class Visit>
  void ForEach(Visit visit);
};

// An item that rides a belt.
class SlotBurriedElement final : public Blocker {
 public:
  LevelDefinition::BurriedElement elementDefinition;

  explicit SlotBurriedElement(const LevelDefinition::BurriedElement& element)
      : Blocker(RidesBelt, 2), elementDefinition(element) {}

  int blockerLevel() const override { return 1; }
  bool canBeHammered() const override;
  void AddToGoalsAtStart(Match3Game& game) override;
  bool IsCompatibleWithPickupGoal(const ChipTypeDef& what) const override;
  SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) override;
};

}  // namespace QvMatch3
