// The base of everything that sits on a cell of the board: pieces, blockers, belts, lights.
//
// A slot never asks what kind of thing it holds. It asks each of its components the questions below and
// combines the answers (Slot.h). So all that the board needs for a new blocker is a class that answers some
// of them. Derive it from Blocker (pieces/Blocker.h), which answers most of them from a list of rules. A
// blocker that only has layers needs just a row in LayeredBlockers.cpp, and in the header a short class or
// another Type of an existing one.
//
// The blocker also needs entries in the places below, best made in this order. To see what to add, search
// there for "chain", or for "box" if the blocker fills its slot.
//
//   kinds/ChipType.h                   its type; levels store the name
//   levels/LevelDefinition             its layers; isHoldingPiece, isCoveringBurried and similar questions of
//                                      a cell; its count for goals in CountChips
//   content/levels/signs.json          its sign in the text of a level
//   play/PieceFactory, BoardBuilder    creating it and placing it on its slot
//   levels/PlacesCheck, LevelSupply    where it makes no sense; its name in reports about a level
//   play/BoardCheck                    what must always hold during play
//   content/objects/board/             its template in pieces/ and Board.json; its effect in Effects.json
//   content/assets/                    its goal picture in Match3Settings; its message in Match3StagesDB
//   content/texts/                     the translations of that message
//   game/core/SFXType.h                its sound, with clips in content/objects/Sound.json
//   art/pictures/blockers.py           the script for its pictures (take.py explains it); bits.py for its
//                                      fragments, shadows.py for its shadow
//   art/sound/board.py                 the script for its clips
//   editor/LevelEditorSlot             its look in the editor, with content/objects/editor/Cell.json
//   tests/support/BoardText.h          its notation in tests
//   tests/game/match3/                 a column in AnswersTest; a row in BlockersTest, BoardBuilderTest and
//                                      LevelDefinitionTest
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

// The result of a hit.
struct SlotDestroyResolution {
  bool isDestroyed = false;                                // the component was removed, or lost a layer
  bool stopPropagation = false;                            // whatever lies below it is not hit
  bool isNeigbourDestroySuspended = false;                 // all slots hit together spare their neighbours
  bool isNeigbourDestroySuspendedForThisChipOnly = false;  // the neighbours of this slot are not hit
};

struct MoveContentsToSlotParams {
  bool isFromPortal = false;
};

class SlotComponent {
 public:
  // Slots treat pieces specially. They never ask their light, since it would answer no to every question.
  enum class Kind : uint8_t { Chip, Light, Other };

  struct SlotStartMoveParams {
    Slot* fromSlot;
    Slot* toSlot;
    SlotComponent* slotComponent;
  };

  Slot* slot = nullptr;               // where it sits now
  Slot* lastConnectedSlot = nullptr;  // where it sat last; kept when it is removed
  bool isRemovedFromGame = false;
  const Kind kind;

  Shown shown;
  std::vector<SlotComponentLock*> slotComponentLocks;

  explicit SlotComponent(Kind kind = Kind::Other) : kind(kind) {}
  SlotComponent(const SlotComponent&) = delete;
  virtual ~SlotComponent() = default;

  bool isChip() const { return kind == Kind::Chip; }

  // The contract. The default answers are false, 0 or nothing.

  virtual int sortingOrder() const { return 0; }  // higher ones lie above and are hit first
  virtual bool isMovingElementRequired() const { return false; }
  virtual int64_t lastMoveFrameIndex() const { return 0; }
  virtual float lastMoveTime() const { return 0; }

  // What it forbids on its slot, and whether it is moving.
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
  virtual bool isPreventingOtherChipsToFallIntoSlot() const { return false; }  // the slot counts as full
  virtual bool isPreventingReplaceByOtherChips() const { return false; }
  virtual bool canBeHammered() const { return false; }  // a hammer has an effect on it

  // Sent to all components of a slot: the first when something that was at rest sets off towards the slot,
  // the second when one of them is shown at another place.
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
  virtual void OnCreatedBySlot(Slot&) {}  // by the slot's generator
  virtual void OnAddedToSlot(Slot&) {}
  virtual void OnRemovedFromSlot(Slot&) {}
  virtual void OnRemovedFromGame() {}

  virtual int shownLayer() const { return 0; }  // which layer of its look to show

  // What every component can do.

  void RemoveFromSlot();
  void RemoveFromGame();  // also hides it, unless an action still shows it

  void AddLock(SlotComponentLock* lock);
  void RemoveLock(SlotComponentLock* lock);
  bool isRemoveFromGameDestroySuspended() const;
};

}  // namespace QvMatch3
