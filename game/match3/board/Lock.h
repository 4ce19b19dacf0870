// While something on the board takes its time (a swap, an explosion, a flying rocket), it keeps the rest of
// the game off the slots that it works on. It does so with locks: sets of flags that it places on slots and
// lifts again. Several locks may lie on a slot at once, so each remembers its own slots.
//
// Slots keep plain pointers to the locks on them. Whoever owns a container lives as long as the board, or
// lifts its locks before it goes.
#pragma once

#include <deque>
#include <vector>

namespace QvMatch3 {

class Slot;

struct Lock {
  bool isSlotGravitySuspended = false;  // nothing falls out of the slot or into it
  bool isChipGravitySuspended = false;  // a falling piece freezes where it is
  bool isChipGeneratorSuspended = false;
  bool isSlotMatchingSuspended = false;
  bool isSlotTouchingSuspended = false;
  bool isSlotSwipeSuspended = false;  // for swipes that start here
  bool isDestroySuspended = false;
  bool isAvailableForDiscoBombSuspended = false;
  bool isAvailableForSeekingMissileSuspended = false;
  bool isAboutToBeDestroyed = false;  // a hit is on its way; such locks are counted
  bool isPowerupReplacementSuspended = false;
  bool isAttachGrowingElementSuspended = false;

  std::vector<Slot*> connectedSlots;  // where it lies now
  std::vector<Slot*> temporaryList;   // where it lay when it was saved

  void SuspendAll();  // every flag but isAboutToBeDestroyed

  void LockSlot(Slot* slot);
  void LockSlots(const std::vector<Slot*>& slots);
  void Unlock(Slot* slot);
  void UnlockAll();

  // To lift it for a moment and put it back where it lay.
  void SaveToTemporaryList();
  void UnlockAllAndSaveToTemporaryList();
  void LockTemporaryListAndClear();
};

// The locks of one owner.
class LockContainer {
 public:
  std::deque<Lock> locks;  // they stay where they are when more come

  Lock& NewLock() { return locks.emplace_back(); }

  void UnlockAll();
  void UnlockAllAndSaveToTemporaryList();
  void LockTemporaryListAndClear();
};

// The slot that it lies on may only be swapped with certain others.
struct SetLock {
  std::vector<Slot*> slots;
  bool isSwapingSuspended = false;

  bool GetIsSwappingSuspended(const Slot* slot) const;
};

// Protects one component instead of a slot.
struct SlotComponentLock {
  bool isDestroySuspended = false;
  bool isRemoveFromGameDestroySuspended = false;  // its visuals stay with whoever animates it
};

}  // namespace QvMatch3
