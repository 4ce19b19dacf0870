// One playable cell of a board. It holds the components on the cell, the highest first, and the locks that
// are placed on it. Both together answer the game's questions about the cell. Contents fall from slot to
// slot: Gravity.h defines the directions, SlotGravity.cpp moves the contents, SlotGenerator.cpp refills.
//
// Holes have no slot. Once the board is built, its slots and the ways between them don't change. Only walls
// may come and go.
#pragma once

#include <algorithm>
#include <vector>

#include "game/match3/board/Lock.h"
#include "game/match3/board/PositionIntegrator.h"
#include "game/match3/board/SlotComponent.h"
#include "game/match3/kinds/Gravity.h"
#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class Chip;
class LightSlotComponent;
class Match3Board;

class Slot {
 public:
  // A way by which contents may leave this slot, unless a wall blocks it.
  enum class MoveToSlotType { Gravity, Sandflow, Portal, Jump };
  struct MoveToSlot {
    MoveToSlotType type;
    Slot* slot;
    IntVector2 out;     // the direction in which contents leave this slot
    IntVector2 back{};  // the direction from `slot` back towards this one
  };

  Match3Game* game = nullptr;
  Match3Board* board = nullptr;
  IntVector2 position;

  // The contents. Change these lists only through the functions below.
  std::vector<SlotComponent*> components;  // in descending sortingOrder
  std::vector<Lock*> slotLocks;
  std::vector<SetLock*> setSlotLocks;
  LightSlotComponent* backLight = nullptr;  // glows below everything; not one of the components

  // Where the contents fall.
  Gravity gravity;
  bool isExitForFallingChip = false;
  std::vector<Slot*> portalDestinationSlots;
  std::vector<Slot*> jumpDestinationSlots;
  std::vector<MoveToSlot> moveToSlots;      // the ways out, in the order in which they are tried
  std::vector<Slot*> incomingGravitySlots;  // contents can fall in from these (no sliding; ignores walls)
  int maxDistanceToEnd = 0;                 // the longest way down from here, in slots; 0 until it is known

  // The generator, on slots that have one. The records belong to the level.
  bool canGenerateChip = false;
  const LevelDefinition::GeneratorSettings* generatorSettings = nullptr;
  const LevelDefinition::GeneratorSlotSettings* generatorSlotSettings = nullptr;  // a table of its own
  const GeneratorSetup* generatorSetup = nullptr;                                 // its first colours
  int createdChips = 0;                                                           // how often it has run
  int generatedFallingElements = 0;

  // What is shown.
  Shown* entrancePipe = nullptr;  // of portals
  Shown* exitPipe = nullptr;
  PositionIntegrator positionIntegrator;
  Vector3 prevOffsetPosition{0};
  Vector3 offsetPosition{0};
  Vector3 offsetScale{1};
  void ResetOffsets();  // ends all displacement at once
  bool wasRenderedForChocolateLastFrame = false;

  void Init(Match3Game& game);

  // Components.

  void AddComponent(SlotComponent* component);
  void RemoveComponent(SlotComponent* component);

  // The first component of type T.
  template <class T>
  T* GetSlotComponent() const {
    for (SlotComponent* component : components) {
      if (auto* found = dynamic_cast<T*>(component)) return found;
    }
    return nullptr;
  }
  Chip* chip() const { return chip_; }  // the piece, without a search
  LightSlotComponent* light() const;

  // Exchanges the pieces of two slots. With changePosition they are shown in their new places at once.
  static void SwitchChips(Slot* slot1, Slot* slot2, bool changePosition);

  // Locks.

  void AddLock(Lock* lock);
  void RemoveLock(Lock* lock);
  void ClearLocks() { slotLocks.clear(); }
  void AddSetLock(SetLock* lock);
  void RemoveSetLock(SetLock* lock);
  int LockCount() const { return static_cast<int>(slotLocks.size()); }
  int IsAboutToBeDestroyedLocksCount() const;

  // Takes the lock off slots without telling the lock.
  static void RemoveLocks(Slot* slot, Lock* lock);
  static void RemoveLocks(const std::vector<Slot*>& slots, Lock* lock);

  // What the components or the locks forbid here.

  bool isSlotMatchingSuspended() const {
    return AnyLock(&Lock::isSlotMatchingSuspended) || Any(&SlotComponent::isSlotMatchingSuspended);
  }
  bool isSlotGravitySuspended() const {
    return AnyLock(&Lock::isSlotGravitySuspended) || isSlotGravitySuspendedByComponent();
  }
  bool isSlotGravitySuspendedByComponent() const { return Any(&SlotComponent::isSlotGravitySuspended); }
  bool isSlotGravitySuspendedByComponentOtherThan(const SlotComponent* excluded) const;
  bool isSlotSwapSuspended() const {
    return Any(&SlotComponent::isSlotSwapSuspended) || isSlotMatchingSuspended() || isSlotGravitySuspended();
  }
  bool isTapToActivateSuspended() const { return isSlotMatchingSuspended() || isSlotGravitySuspended(); }
  bool isSlotTouchingSuspended() const {
    return AnyLock(&Lock::isSlotTouchingSuspended) || Any(&SlotComponent::isSlotTapSuspended);
  }
  bool isPowerupReplacementSuspended() const {
    return AnyLock(&Lock::isPowerupReplacementSuspended) ||
           Any(&SlotComponent::isPowerupReplacementSuspended);
  }
  bool isAttachGrowingElementSuspended() const {
    return AnyLock(&Lock::isAttachGrowingElementSuspended) ||
           Any(&SlotComponent::isAttachGrowingElementSuspended);
  }
  bool isMoveIntoSlotSuspended() const {
    return AnyLock(&Lock::isSlotGravitySuspended) || Any(&SlotComponent::isMoveIntoSlotSuspended);
  }

  // Answered by the locks alone.

  bool isSlotSwipingSuspended() const { return AnyLock(&Lock::isSlotSwipeSuspended); }
  bool isChipGravitySuspended() const { return AnyLock(&Lock::isChipGravitySuspended); }
  bool isChipGeneratorSuspended() const { return AnyLock(&Lock::isChipGeneratorSuspended); }
  bool isDestroySuspended() const { return AnyLock(&Lock::isDestroySuspended); }
  bool isLockedForDiscoBomb() const { return AnyLock(&Lock::isAvailableForDiscoBombSuspended); }
  bool isSlotSwipingSuspendedForSlot(const Slot& other) const;

  // Answered by the components alone. These questions take up most of a step, so a piece isn't asked if it
  // would always answer yes.

  bool isMoving() const { return Any(&SlotComponent::isMoving); }
  bool isPreventingGravity() const { return Any(&SlotComponent::isPreventingGravity); }
  bool isPreventingOtherChipsToFallIntoSlot() const {
    return chip_ || Any(&SlotComponent::isPreventingOtherChipsToFallIntoSlot);
  }
  bool isEmpty() const { return !isPreventingOtherChipsToFallIntoSlot(); }
  bool isSomethingMoveableByGravityInSlot() const { return chip_ || Any(&SlotComponent::isMovedByGravity); }
  bool isPlaceBubbleSuspended() const { return Any(&SlotComponent::isPlaceBubbleSuspended); }
  bool isDestroyedByMatchingNextTo() const { return Any(&SlotComponent::isDestroyedByMatchingNextTo); }
  bool isMovingElementRequired() const { return Any(&SlotComponent::isMovingElementRequired); }
  bool isBlockingBurriedElement() const { return Any(&SlotComponent::isBlockingBurriedElement); }
  bool isBlockingCarpetSpread() const { return Any(&SlotComponent::isBlockingCarpetSpread); }
  bool isCreatePowerupWithThisSlotSuspended() const {
    return Any(&SlotComponent::isCreatePowerupWithThisSlotSuspended);
  }
  int totalBlockerLevel() const;
  int maxBlockerLevel() const;
  int totalBlockerLevelForFalling() const;  // only of blockers over a piece or in its place

  // Combinations of the answers above.

  bool isBlockForGravity() const;  // falling pieces stop above; a piece in the slot doesn't count
  bool isMoveByConveyorSuspended() const;
  bool CanAcceptFallingChip() const { return isEmpty() && !isMoveIntoSlotSuspended(); }
  bool CanAttachGrowingElement() const;
  bool CanParticipateInDiscoBombAffectedArea(ItemColor itemColor, bool replaceWithBombs) const;
  bool canBeTappedToActivate() const;
  bool canBeHammered() const;  // a hammer would have an effect
  bool IsCompatibleWithPickupGoal(const ChipTypeDef& what) const;
  bool hasCarpet() const;
  bool canCarpetSpreadFromHere() const { return hasCarpet() && !isBlockingCarpetSpread(); }
  float lastMoveTime() const;  // of the piece; 0 if there is none
  int64_t lastMoveFrameIndex() const;

  // Walls.

  bool IsBlockingPath(IntVector2 direction) const;
  bool IsBlockingPassTo(const Slot& to) const { return IsBlockingPath(to.position - position); }
  bool isSwipeSuspendedTo(const Slot& other) const {
    return IsBlockingPassTo(other) || other.IsBlockingPassTo(*this);
  }
  static bool IsWallBetween(const Match3Board& board, IntVector2 originPos, IntVector2 destinationPos);
  static bool IsPathBlockedBetween(const Slot* origin, const Slot* destination);  // by a hole or by a wall

  // Neighbours and places.

  const std::vector<Slot*>& neigbourSlots();  // those that exist, in the order left, down, up, right
  static bool HasNeighboursAffectedByMatchingSlots(const std::vector<Slot*>& matchingSlots);
  Vector3 localPositionOfCenter() const;
  Vector2 normalizedPositionWithinBoard() const;
  bool isBackgroundPatternActive() const { return (position.x + position.y) % 2 == 0; }

  // Events, passed on to every component.

  void OnSlotComponentMadeAStartMove(const SlotComponent::SlotStartMoveParams& moveParams);
  void OnSlotComponentMadeATransformChange(SlotComponent& component);
  void AddToGoalsAtStart();
  void Wobble(const WobbleSettings* settings);

  // Hits each component, from the top down, until one stops the hit.
  void OnDestroySlot(SlotDestroyParams& destroyParams);
  void OnDestroyNeighbourSlot(Slot& slotBeingDestroyed, SlotDestroyParams& destroyParams);

  // One simulation step.
  void OnUpdate(float deltaTime);

  // Gravity (SlotGravity.cpp).

  void ApplySlotGravity();  // moves the contents on by one slot, or runs the generator
  void MoveContentsToSlotByGravity(Slot& nextSlot, const MoveContentsToSlotParams& moveParams);
  Slot* NextSlotToPushToWithoutSandflow() const;

  // Whether any piece or generator can still supply this slot, and the first piece that would arrive.
  bool isReacheableByGeneratorOrChip();
  Chip* FirstReacheableChip();

  // Set-up. Each of these runs for all slots before the next one does. Match3Board::SortSlots calls the last
  // three.
  void LinkJumps();  // over the holes next to the slot
  void FillMoveToSlots();
  void FillIncomingGravitySlots();
  void SetMaxDistanceToEnd(int depth = 0);

  // Refill (SlotGenerator.cpp).

  void GenerateChip();

 private:
  Chip* chip_ = nullptr;

  std::vector<Slot*> neigbourSlots_;
  bool isNeigbourSlotsListSet_ = false;

  // The last search that visited this slot (see isReacheableByGeneratorOrChip), and how many slots away from
  // here it had started.
  uint32_t search_ = 0;
  int searchDepth_ = 0;

  bool TryGenerateFallingChip();
  void GeneratePiece();
  ItemColor ColorWithoutMatch();

  bool IsOpen(const MoveToSlot& way) const;
  bool IsFallingInto(const Slot& slot) const;  // by a way that is open now, without sliding
  bool IsNewTo(uint32_t search, int depth);
  bool IsReacheable(uint32_t search, int depth);
  Chip* FirstReacheableChip(uint32_t search, int depth);

  bool Any(bool (SlotComponent::*question)() const) const {
    return std::ranges::any_of(components, [&](SlotComponent* component) {
      return component->kind != SlotComponent::Kind::Light && (component->*question)();
    });
  }
  bool AnyLock(bool Lock::* flag) const {
    return std::ranges::any_of(slotLocks, [&](Lock* lock) { return lock->*flag; });
  }
};

}  // namespace QvMatch3
