// The base of all blockers on a slot.
//
// A blocker gives the same answer to most questions of its slot for as long as it exists. So each kind lists
// the rules for which its answer is yes, like a row in a table. Answers that depend on the state of a blocker
// are given by its class.
#pragma once

#include "game/match3/board/SlotComponent.h"
#include "game/match3/pieces/WobbleAnimation.h"

namespace QvMatch3 {

class Blocker : public SlotComponent {
 public:
  enum Rule : uint32_t {
    // For its slot.
    NoSwap = 1 << 0,
    NoMatch = 1 << 1,
    NoGravity = 1 << 2,         // the contents don't fall
    NoMoveInto = 1 << 3,        // nothing falls in
    EndsFlow = 1 << 4,          // nothing will ever fall in
    NoBubble = 1 << 5,          // bubbles don't spread here
    NoFlower = 1 << 6,          // growing elements send no flower here
    NoPowerupCreated = 1 << 7,  // by a match that includes this slot
    NoDiscoClear = 1 << 8,      // by a disco ball that clears a colour
    NoDiscoPowerups = 1 << 9,   // by a disco ball that turns a colour into powerups
    HoldsBurried = 1 << 10,     // what is buried here stays buried
    HoldsCarpet = 1 << 11,      // carpet doesn't spread into or out of this slot

    // For itself.
    CoversChip = 1 << 12,     // over a piece or in its place; no powerup can replace that piece
    Occupies = 1 << 13,       // the slot counts as full
    HitFromBeside = 1 << 14,  // hit by matches next to it
    RidesBelt = 1 << 15,
    Falls = 1 << 16,
    Wobbles = 1 << 17,  // like everything else on the slot when a layer breaks

    // Common sets: ClosesSlot stops all movement through the slot; FillsSlot is for blockers like a box.
    ClosesSlot = NoSwap | NoGravity | NoMoveInto | EndsFlow | NoBubble | NoFlower,
    NoDisco = NoDiscoClear | NoDiscoPowerups,
    FillsSlot = ClosesSlot | NoMatch | NoDisco | HoldsBurried | HoldsCarpet | CoversChip,
  };

  int sortingOrder() const override { return sortingOrder_; }

  bool isSlotSwapSuspended() const override { return rules_ & NoSwap; }
  bool isSlotMatchingSuspended() const override { return rules_ & NoMatch; }
  bool isSlotGravitySuspended() const override { return rules_ & NoGravity; }
  bool isPlaceBubbleSuspended() const override { return rules_ & NoBubble; }
  bool isMoveIntoSlotSuspended() const override { return rules_ & NoMoveInto; }
  bool isBlockingBurriedElement() const override { return rules_ & HoldsBurried; }
  bool isBlockingCarpetSpread() const override { return rules_ & HoldsCarpet; }
  bool isBlockingChip() const override { return rules_ & CoversChip; }
  bool isAttachGrowingElementSuspended() const override { return rules_ & NoFlower; }
  bool isPowerupReplacementSuspended() const override { return rules_ & CoversChip; }
  bool isCreatePowerupWithThisSlotSuspended() const override { return rules_ & NoPowerupCreated; }
  bool isMovingWithConveyor() const override { return rules_ & RidesBelt; }
  bool isMovedByGravity() const override { return rules_ & Falls; }
  bool isDestroyedByMatchingNextTo() const override { return rules_ & HitFromBeside; }
  bool isPreventingGravity() const override { return rules_ & EndsFlow; }
  bool isPreventingOtherChipsToFallIntoSlot() const override { return rules_ & Occupies; }
  bool IsAvailableForDiscoBombSuspended(bool replaceWithBombs) const override {
    return rules_ & (replaceWithBombs ? NoDiscoPowerups : NoDiscoClear);
  }

  void Wobble(const WobbleSettings* settings) override {
    if (settings && rules_ & Wobbles) wobbleAnimation_.Init(settings, &shown);
  }
  void OnUpdate(float deltaTime) override { wobbleAnimation_.Update(deltaTime); }

 protected:
  explicit Blocker(uint32_t rules, int sortingOrder = 0) : rules_(rules), sortingOrder_(sortingOrder) {}

  uint32_t rules() const { return rules_; }

 private:
  uint32_t rules_;
  int sortingOrder_;
  WobbleAnimation wobbleAnimation_;
};

}  // namespace QvMatch3
