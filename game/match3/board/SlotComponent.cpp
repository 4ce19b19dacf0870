#include "game/match3/board/SlotComponent.h"

#include <algorithm>

#include "engine/base/Log.h"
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
  auto visuals = std::move(visualBehaviours);
  visualBehaviours.clear();
  transform_ = nullptr;
  for (SlotComponentBehavoiour* visual : visuals) {
    if (visual) visual->RemoveFromGame();
  }
}

void SlotComponent::Add(SlotComponentBehavoiour* visual) {
  if (!visual) return;
  visual->OnAddedToSlotComponent(*this);
  visualBehaviours.push_back(visual);
  if (!transform_) transform_ = dynamic_cast<TransformBehaviour*>(visual);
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
