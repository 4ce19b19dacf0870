#include "game/match3/board/SlotComponent.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/match3/board/Match3Board.h"
#include "game/match3/board/Slot.h"
#include "game/match3/kinds/Lists.h"

namespace QvMatch3 {

void SlotComponent::RemoveFromSlot() {
  if (slot) slot->RemoveComponent(this);
}

void SlotComponent::RemoveFromGame() {
  isRemovedFromGame = true;
  RemoveFromSlot();
  if (isRemoveFromGameDestroySuspended()) {
    Log::Error("REMOVING FROM GAME SOMETHING THAT IS LOCKED!");
    return;
  }
  if (!lastConnectedSlot) return;  // it was never on a board
  Match3Board& board = *lastConnectedSlot->board;
  OnRemovedFromGame();
  board.shown.Remove(shown);
  board.arena.LetGo(this);
}

void SlotComponent::AddLock(SlotComponentLock* lock) {
  if (lock) AddOnce(slotComponentLocks, lock);
}

void SlotComponent::RemoveLock(SlotComponentLock* lock) {
  std::erase(slotComponentLocks, lock);
}

bool SlotComponent::isRemoveFromGameDestroySuspended() const {
  return std::ranges::any_of(slotComponentLocks, &SlotComponentLock::isRemoveFromGameDestroySuspended);
}

}  // namespace QvMatch3
