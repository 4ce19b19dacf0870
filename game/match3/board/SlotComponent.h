// The base of everything that sits on a cell of the board: pieces, blockers, belts, lights.
//
// A slot never asks what kind of thing it holds. It asks each of its components the questions below and
// combines the answers (Slot.h), so on the board a new blocker is one class that answers some of them, or a
// row in LayeredBlockers.cpp. What else it takes is found by looking for "chain", or for "box" if it fills
// its slot, best in this order:
//
//   kinds/ChipType.h                   its kind: levels hold the name
//   levels/LevelDefinition             its layers in a cell, and how many there are for a goal
//   content/levels/signs.json          how a level is drawn with it
//   play/PieceFactory, BoardBuilder    it comes onto its slot
//   levels/PlacesCheck, LevelSupply    where it makes no sense; what it is called when a level is at fault
//   play/BoardCheck                    what holds while one plays
//   content/objects/board/             its template in pieces/, listed in Board.json; its end in Effects.json
//   content/assets/                    its picture as a goal in Match3Settings, its first words in StagesDB
//   content/texts/                     those words in every language
//   game/core/SFXType.h                its sound, with clips in content/objects/Sound.json
//   art/pictures/blockers.py           what makes its pictures (take.py tells how), bits.py those of what
//                                      flies off it, shadows.py its shadow
//   art/sound/board.py                 what makes its clips
//   editor/LevelEditorSlot             how the editor shows it, with content/objects/editor/Cell.json
//   tests/support/BoardText.h          how tests write it down
//   tests/game/match3/                 a row in BlockersTest, BoardBuilderTest and LevelDefinitionTest
#pragma once

#include <cstdint>
#include <vector>

#include "game/match3/board/Shown.h"
#include "game/match3/kinds/ChipTypeDef.h"
#include "game/match3/kinds/IntVector2.h"
#include "game/match3/tuning/WobbleSettings.h"

namespace QvMatch3 {

class Match3Game;
class Slot;
struct SlotComponentLock;
struct SlotDestroyParams;

// What came of a hit.
struct SlotDestroyResolution {
  bool isDestroyed = false;                                // the component went, or lost a layer
  bool stopPropagation = false;                            // whatever lies below it is spared
  bool isNeigbourDestroySuspended = false;                 // no neighbour of any slot of this destroy is hit
  bool isNeigbourDestroySuspendedForThisChipOnly = false;  // the neighbours of this slot are spared
};

struct MoveContentsToSlotParams {
  bool isFromPortal = false;
};

class SlotComponent {
 public:
  // Slots treat a piece differently, and don't ask their light, which each has: it says no to everything.
  enum class Kind : uint8_t { Chip, Light, Other };

  struct SlotStartMoveParams {
    Slot* fromSlot;
    Slot* toSlot;
    SlotComponent* slotComponent;
  };

  Slot* slot = nullptr;               // where it sits now
  Slot* lastConnectedSlot = nullptr;  // where it sat last; stays when it is taken off the board
  bool isRemovedFromGame = false;
  const Kind kind;

  Shown shown;
  std::vector<SlotComponentLock*> slotComponentLocks;

  explicit SlotComponent(Kind kind = Kind::Other) : kind(kind) {}
  SlotComponent(const SlotComponent&) = delete;
  virtual ~SlotComponent() = default;

  bool isChip() const { return kind == Kind::Chip; }

  // The contract. What a component does not answer is false, 0 or nothing.

  virtual int sortingOrder() const { return 0; }  // higher ones lie above and are hit first
  virtual bool isMovingElementRequired() const { return false; }
  virtual int64_t lastMoveFrameIndex() const { return 0; }
  virtual float lastMoveTime() const { return 0; }

  // What may not happen to its slot.
  virtual bool isSlotSwapSuspended() const { return false; }
  virtual bool isSlotTapSuspended() const { return false; }
  virtual bool isSlotMatchingSuspended() const { return false; }
  virtual bool isSlotGravitySuspended() const { return false; }
  virtual bool isPlaceBubbleSuspended() const { return false; }
  virtual bool isMoving() const { return false; }
  virtual bool isMoveIntoSlotSuspended() const { return false; }

  virtual int blockerLevel() const { return 0; }  // layers or hits left
  virtual bool isBlockingBurriedElement() const { return false; }
  virtual bool isBlockingCarpetSpread() const { return false; }
  virtual bool isBlockingChip() const { return false; }  // lies over a piece, or in the place of one
  virtual bool isMoveByConveyorSuspended() const { return false; }
  virtual bool canReactWithBomb() const { return false; }
  virtual bool isAttachGrowingElementSuspended() const { return false; }
  virtual bool isPowerupReplacementSuspended() const { return false; }
  virtual bool isCreatePowerupWithThisSlotSuspended() const { return false; }

  virtual bool isMovingWithConveyor() const { return false; }
  virtual bool isMovedByGravity() const { return false; }
  virtual bool isDestroyedByMatchingNextTo() const { return false; }
  virtual bool isPreventingGravity() const { return false; }  // nothing ever falls in from above
  virtual bool isPreventingOtherChipsToFallIntoSlot() const { return false; }  // the slot is not empty
  virtual bool isPreventingReplaceByOtherChips() const { return false; }
  virtual bool canBeHammered() const { return false; }  // a hammer does something to it

  // Told to all components of toSlot when one of them sets off from rest, and when one is shown elsewhere.
  virtual void OnSlotComponentMadeAStartMove(const SlotStartMoveParams&) {}
  virtual void OnSlotComponentMadeATransformChange(SlotComponent&) {}

  virtual void AddToGoalsAtStart(Match3Game&) {}

  virtual SlotDestroyResolution OnDestroyNeighbourSlotComponent([[maybe_unused]] Slot& slotBeingDestroyed,
                                                                SlotDestroyParams&) {
    return {};
  }
  virtual SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) { return {}; }
  virtual bool IsCompatibleWithPickupGoal(const ChipTypeDef&) const { return false; }

  virtual bool isBlockingDirection(IntVector2) const { return false; }  // the way out of the slot
  virtual bool IsAvailableForDiscoBombSuspended([[maybe_unused]] bool replaceWithBombs) const {
    return false;
  }
  virtual void Wobble(const WobbleSettings*) {}

  virtual void OnUpdate(float) {}  // once in each step, after the slot's gravity
  virtual void OnMovedBySlotGravity([[maybe_unused]] Slot& fromSlot, [[maybe_unused]] Slot& toSlot,
                                    const MoveContentsToSlotParams&) {}
  virtual void OnCreatedBySlot(Slot&) {}  // by its generator
  virtual void OnAddedToSlot(Slot&) {}
  virtual void OnRemovedFromSlot(Slot&) {}
  virtual void OnRemovedFromGame() {}

  virtual int shownLayer() const { return 0; }  // of those that its look has

  // What every component can do.

  void RemoveFromSlot();
  void RemoveFromGame();  // out of play, and out of sight unless an action still shows it

  void AddLock(SlotComponentLock* lock);
  void RemoveLock(SlotComponentLock* lock);
  bool isRemoveFromGameDestroySuspended() const;
};

}  // namespace QvMatch3
