// The base of whatever stands in the way on a slot.
//
// To most questions of its slot a blocker gives the same answer as long as it is there. So each kind lists
// what it says yes to, and its rules read like the row of a table. What depends on its state it answers
// itself.
#pragma once

#include "game/match3/board/SlotComponent.h"
#include "game/match3/pieces/WobbleAnimation.h"

namespace QvMatch3 {

class Blocker : public SlotComponent {
 public:
  enum Rule : uint32_t {
    // Of its slot.
    NoSwap = 1 << 0,
    NoMatch = 1 << 1,
    NoGravity = 1 << 2,         // nothing here falls on
    NoMoveInto = 1 << 3,        // nothing falls in
    EndsFlow = 1 << 4,          // nor ever will
    NoBubble = 1 << 5,          // bubbles don't spread here
    NoFlower = 1 << 6,          // growing elements send none here
    NoPowerupCreated = 1 << 7,  // by a match through here
    NoDiscoClear = 1 << 8,      // by a disco ball that clears a colour
    NoDiscoPowerups = 1 << 9,   // by one that turns a colour into powerups
    HoldsBurried = 1 << 10,     // what is buried here stays buried
    HoldsCarpet = 1 << 11,      // carpet comes neither in nor out

    // Of itself.
    CoversChip = 1 << 12,     // lies over a piece or in the place of one, which no powerup can take then
    Occupies = 1 << 13,       // the slot is not empty
    HitFromBeside = 1 << 14,  // by matches next to it
    RidesBelt = 1 << 15,
    Falls = 1 << 16,
    Wobbles = 1 << 17,  // with all else on the slot when a layer breaks

    // What blockers have in common: the slot stands still; or the blocker fills it, as a box does.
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
