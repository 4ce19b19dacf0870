#include "game/match3/board/Lock.h"

#include "game/match3/board/Slot.h"
#include "game/match3/kinds/Lists.h"

namespace QvMatch3 {

void Lock::SuspendAll() {
  isSlotGravitySuspended = isChipGravitySuspended = isChipGeneratorSuspended = true;
  isSlotMatchingSuspended = isSlotTouchingSuspended = isSlotSwipeSuspended = true;
  isDestroySuspended = isAvailableForDiscoBombSuspended = isAvailableForSeekingMissileSuspended = true;
  isPowerupReplacementSuspended = isAttachGrowingElementSuspended = true;
}

void Lock::SuspendAllButArrivals() {
  SuspendAll();
  isChipGravitySuspended = false;
}

void Lock::LockSlot(Slot* slot) {
  if (!slot) return;
  slot->AddLock(this);
  AddOnce(connectedSlots, slot);
}

void Lock::LockSlots(const std::vector<Slot*>& slots) {
  for (Slot* slot : slots) LockSlot(slot);
}

void Lock::Unlock(Slot* slot) {
  if (!slot) return;
  std::erase(connectedSlots, slot);
  slot->RemoveLock(this);
}

void Lock::UnlockAll() {
  Slot::RemoveLocks(connectedSlots, this);
  connectedSlots.clear();
}

void Lock::SaveToTemporaryList() {
  temporaryList = connectedSlots;
}

void Lock::UnlockAllAndSaveToTemporaryList() {
  SaveToTemporaryList();
  UnlockAll();
}

void Lock::LockTemporaryListAndClear() {
  LockSlots(temporaryList);
  temporaryList.clear();
}

void LockContainer::UnlockAll() {
  for (Lock& lock : locks) lock.UnlockAll();
}

void LockContainer::UnlockAllAndSaveToTemporaryList() {
  for (Lock& lock : locks) lock.UnlockAllAndSaveToTemporaryList();
}

void LockContainer::LockTemporaryListAndClear() {
  for (Lock& lock : locks) lock.LockTemporaryListAndClear();
}

bool SetLock::GetIsSwappingSuspended(const Slot* slot) const {
  return isSwapingSuspended && !Contains(slots, slot);
}

}  // namespace QvMatch3
