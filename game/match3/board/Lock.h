// While something on the board takes time (a swap, an explosion, a flying rocket), it uses locks to keep the
// rest of the game off its slots. A lock is a set of flags that is placed on slots and lifted again. Several
// locks may lie on one slot, so each lock remembers its own slots.
//
// Slots keep plain pointers to the locks on them. So the owner of a LockContainer must live as long as the
// board, or lift its locks before it is destroyed.
#pragma once

#include <deque>
#include <vector>

namespace QvMatch3 {

class Slot;

struct Lock {
  bool isSlotGravitySuspended = false;  // nothing falls out of the slot or into it
  bool isChipGravitySuspended = false;  // a falling piece freezes where it is, and the next one falls onto it
  bool isChipGeneratorSuspended = false;
  bool isSlotMatchingSuspended = false;
  bool isSlotTouchingSuspended = false;
  bool isSlotSwipeSuspended = false;  // for swipes that start here
  bool isDestroySuspended = false;
  bool isAvailableForDiscoBombSuspended = false;
  bool isAvailableForSeekingMissileSuspended = false;
  bool isAboutToBeDestroyed = false;  // a hit is on its way; slots count these locks
  bool isPowerupReplacementSuspended = false;
  bool isAttachGrowingElementSuspended = false;

  std::vector<Slot*> connectedSlots;  // the slots that it lies on now
  std::vector<Slot*> temporaryList;   // the slots that it lay on when it was saved

  void SuspendAll();             // every flag but isAboutToBeDestroyed
  void SuspendAllButArrivals();  // the same, but a piece that is falling into the slot still arrives

  void LockSlot(Slot* slot);
  void LockSlots(const std::vector<Slot*>& slots);
  void Unlock(Slot* slot);
  void UnlockAll();

  // Lift the lock for a moment and put it back on the same slots.
  void SaveToTemporaryList();
  void UnlockAllAndSaveToTemporaryList();
  void LockTemporaryListAndClear();
};

// The locks of one owner.
class LockContainer {
 public:
  std::deque<Lock> locks;  // a deque, so that the address of a lock never changes

  Lock& NewLock() { return locks.emplace_back(); }

  void UnlockAll();
  void UnlockAllAndSaveToTemporaryList();
  void LockTemporaryListAndClear();
};

// Allows its slot to be swapped only with the slots listed here.
struct SetLock {
  std::vector<Slot*> slots;
  bool isSwapingSuspended = false;

  bool GetIsSwappingSuspended(const Slot* slot) const;
};

// Protects one component instead of a slot.
struct SlotComponentLock {
  bool isDestroySuspended = false;
  bool isRemoveFromGameDestroySuspended = false;  // an action is still animating the component
};

}  // namespace QvMatch3
