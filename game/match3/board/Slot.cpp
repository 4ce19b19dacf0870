#include "game/match3/board/Slot.h"

#include "engine/base/Log.h"
#include "game/match3/actions/CollectPointsAction.h"
#include "game/match3/board/Match3Board.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/BurriedElements.h"
#include "game/match3/pieces/CarpetSpread.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/LightSlotComponent.h"
#include "game/match3/pieces/MonsterElements.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {
namespace {

bool IsPowerup(const SlotComponent& component) {
  return component.isChip() && static_cast<const Chip&>(component).isPowerup();
}

}  // namespace

void Slot::Init(Match3Game& game) {
  this->game = &game;
  board = &game.board;
}

// Components.

void Slot::AddComponent(SlotComponent* component) {
  if (!component) return;
  component->slot = component->lastConnectedSlot = this;
  if (component->isChip()) {
    if (chip_) Log::Error("CHIP ADDED TWICE TO SLOT ", position);
    chip_ = chip_ ? chip_ : static_cast<Chip*>(component);
  }
  int order = component->sortingOrder();
  auto below = std::ranges::find_if(components, [&](SlotComponent* c) { return c->sortingOrder() < order; });
  components.insert(below, component);
  component->OnAddedToSlot(*this);
}

void Slot::RemoveComponent(SlotComponent* component) {
  if (!component) return;
  component->slot = nullptr;
  if (auto found = std::ranges::find(components, component); found != components.end())
    components.erase(found);
  if (component == chip_) {
    auto next = std::ranges::find_if(components, &SlotComponent::isChip);
    chip_ = next == components.end() ? nullptr : static_cast<Chip*>(*next);
  }
  component->OnRemovedFromSlot(*this);
}

LightSlotComponent* Slot::light() const {
  return GetSlotComponent<LightSlotComponent>();
}

void Slot::SwitchChips(Slot* slot1, Slot* slot2, bool changePosition) {
  if (!slot1 || !slot2 || slot1 == slot2) return;
  Chip* chip1 = slot1->chip();
  Chip* chip2 = slot2->chip();
  slot1->RemoveComponent(chip1);
  slot2->RemoveComponent(chip2);
  slot2->AddComponent(chip1);
  slot1->AddComponent(chip2);
  if (!changePosition) return;
  for (Chip* chip : {chip1, chip2}) {
    if (chip) chip->shown.localPosition = chip->slot->localPositionOfCenter();
  }
}

// Locks.

void Slot::AddLock(Lock* lock) {
  if (lock) AddOnce(slotLocks, lock);
}

void Slot::RemoveLock(Lock* lock) {
  std::erase(slotLocks, lock);
}

void Slot::AddSetLock(SetLock* lock) {
  if (lock) AddOnce(setSlotLocks, lock);
}

void Slot::RemoveSetLock(SetLock* lock) {
  std::erase(setSlotLocks, lock);
}

int Slot::IsAboutToBeDestroyedLocksCount() const {
  return static_cast<int>(std::ranges::count(slotLocks, true, &Lock::isAboutToBeDestroyed));
}

void Slot::RemoveLocks(Slot* slot, Lock* lock) {
  if (slot) slot->RemoveLock(lock);
}

void Slot::RemoveLocks(const std::vector<Slot*>& slots, Lock* lock) {
  for (Slot* slot : slots) RemoveLocks(slot, lock);
}

// Questions.

bool Slot::isSlotGravitySuspendedByComponentOtherThan(const SlotComponent* excluded) const {
  return std::ranges::any_of(components, [&](SlotComponent* c) {
    return c != excluded && c->kind != SlotComponent::Kind::Light && c->isSlotGravitySuspended();
  });
}

bool Slot::isSlotSwipingSuspendedForSlot(const Slot& other) const {
  return std::ranges::any_of(setSlotLocks,
                             [&](SetLock* lock) { return lock->GetIsSwappingSuspended(&other); });
}

int Slot::totalBlockerLevel() const {
  int sum = 0;
  for (SlotComponent* component : components) sum += component->blockerLevel();
  return sum;
}

int Slot::maxBlockerLevel() const {
  int most = 0;
  for (SlotComponent* component : components) most = std::max(most, component->blockerLevel());
  return most;
}

int Slot::totalBlockerLevelForFalling() const {
  int sum = 0;
  for (SlotComponent* component : components) {
    if (component->isBlockingChip()) sum += component->blockerLevel();
  }
  return sum;
}

bool Slot::isBlockForGravity() const {
  return AnyLock(&Lock::isSlotGravitySuspended) || std::ranges::any_of(components, [](SlotComponent* c) {
           return !c->isChip() && c->isSlotGravitySuspended();
         });
}

bool Slot::isMoveByConveyorSuspended() const {
  // If something on the slot stops gravity, its generator is not about to refill it.
  bool isWaitingForRefill = canGenerateChip && !isSlotGravitySuspendedByComponent() &&
                            !isSomethingMoveableByGravityInSlot() && isEmpty();
  return isWaitingForRefill || Any(&SlotComponent::isMoveByConveyorSuspended);
}

bool Slot::CanAttachGrowingElement() const {
  return !isAttachGrowingElementSuspended() && !isDestroySuspended() && (chip() || isEmpty());
}

bool Slot::CanParticipateInDiscoBombAffectedArea(ItemColor itemColor, bool replaceWithBombs) const {
  if (!chip() || !chip()->canFormColorMatches() || chip()->itemColor != itemColor) return false;
  return !isLockedForDiscoBomb() && std::ranges::none_of(components, [&](SlotComponent* c) {
    return c->IsAvailableForDiscoBombSuspended(replaceWithBombs);
  });
}

bool Slot::canBeTappedToActivate() const {
  return chip() && chip()->canBeTappedToActivate();
}

bool Slot::canBeHammered() const {
  const bool takesCarpet = board->carpet->IsPossibleToAddCarpet(position) && !isBlockingCarpetSpread();
  return !isDestroySuspended() && (takesCarpet || Any(&SlotComponent::canBeHammered));
}

bool Slot::IsCompatibleWithPickupGoal(const ChipTypeDef& what) const {
  return std::ranges::any_of(components,
                             [&](SlotComponent* c) { return c->IsCompatibleWithPickupGoal(what); }) ||
         board->burriedElements->IsCompatibleWithPickupGoal(*this, what) ||
         board->monsterElements->IsCompatibleWithPickupGoal(*this, what);
}

bool Slot::hasCarpet() const {
  return board->carpet->HasCarpet(position);
}

float Slot::lastMoveTime() const {
  return chip() ? chip()->lastMoveTime() : 0;
}

int64_t Slot::lastMoveFrameIndex() const {
  return chip() ? chip()->lastMoveFrameIndex() : 0;
}

// Walls.

bool Slot::IsBlockingPath(IntVector2 direction) const {
  return std::ranges::any_of(components, [&](SlotComponent* c) { return c->isBlockingDirection(direction); });
}

bool Slot::IsWallBetween(const Match3Board& board, IntVector2 originPos, IntVector2 destinationPos) {
  const Slot* origin = board.GetSlot(originPos);
  const Slot* destination = board.GetSlot(destinationPos);
  return (origin && origin->IsBlockingPath(destinationPos - originPos)) ||
         (destination && destination->IsBlockingPath(originPos - destinationPos));
}

bool Slot::IsPathBlockedBetween(const Slot* origin, const Slot* destination) {
  return !origin || !destination || origin->IsBlockingPassTo(*destination) ||
         destination->IsBlockingPassTo(*origin);
}

// Neighbours and places.

const std::vector<Slot*>& Slot::neigbourSlots() {
  if (isNeigbourSlotsListSet_) return neigbourSlots_;
  isNeigbourSlotsListSet_ = true;
  for (IntVector2 step : {IntVector2::left, IntVector2::down, IntVector2::up, IntVector2::right}) {
    if (Slot* neighbour = board->GetSlot(position + step)) neigbourSlots_.push_back(neighbour);
  }
  return neigbourSlots_;
}

bool Slot::HasNeighboursAffectedByMatchingSlots(const std::vector<Slot*>& matchingSlots) {
  for (Slot* slot : matchingSlots) {
    for (Slot* neighbour : slot->neigbourSlots()) {
      if (neighbour->isDestroyedByMatchingNextTo() && !Contains(matchingSlots, neighbour)) return true;
    }
  }
  return false;
}

Vector3 Slot::localPositionOfCenter() const {
  return board->LocalPositionOfCenter(position);
}

Vector2 Slot::normalizedPositionWithinBoard() const {
  return {static_cast<float>(position.x) / static_cast<float>(board->size.x),
          static_cast<float>(position.y) / static_cast<float>(board->size.y)};
}

void Slot::ResetOffsets() {
  offsetPosition = prevOffsetPosition = Vector3(0);
  offsetScale = Vector3(1);
  positionIntegrator = {};
}

// Events.

void Slot::OnSlotComponentMadeAStartMove(const SlotComponent::SlotStartMoveParams& moveParams) {
  for (SlotComponent* component : components) component->OnSlotComponentMadeAStartMove(moveParams);
}

void Slot::OnSlotComponentMadeATransformChange(SlotComponent& changed) {
  for (SlotComponent* component : components) component->OnSlotComponentMadeATransformChange(changed);
}

void Slot::AddToGoalsAtStart() {
  for (SlotComponent* component : components) component->AddToGoalsAtStart(*game);
}

void Slot::Wobble(const WobbleSettings* settings) {
  for (SlotComponent* component : components) component->Wobble(settings);
}

void Slot::OnDestroySlot(SlotDestroyParams& destroyParams) {
  if (isDestroySuspended()) return;
  destroyParams.StartSlot();
  const SlotComponent* stoppedBy = nullptr;
  bool isSparingNeighbours = false;
  auto hit = components;  // a copy, since components may be removed
  for (SlotComponent* component : hit) {
    bool wasBlockingChip = component->isBlockingChip();
    SlotDestroyResolution resolution = component->OnDestroySlotComponent(destroyParams);
    if (resolution.isDestroyed) {
      destroyParams.chipsDestroyed += component->isChip();
      destroyParams.chipBlockersDestroyed += wasBlockingChip;
    }
    destroyParams.isNeigbourDestroySuspended |= resolution.isNeigbourDestroySuspended;
    isSparingNeighbours |= resolution.isNeigbourDestroySuspendedForThisChipOnly;
    if (resolution.stopPropagation) {
      stoppedBy = component;
      break;
    }
  }
  // Taps earn no points: a blocker absorbs them without losing a layer, so they could be repeated for ever.
  if (!destroyParams.isFromTap) CollectPointsAction::OnSlotDestroy(*this, destroyParams);
  destroyParams.EndSlot();

  // A powerup stops the hit; what lies below it is left to the powerup's own effect. The floor gets its
  // carpet now, since the effect of a disco ball brings none.
  const bool isFloorReached = !stoppedBy || (IsPowerup(*stoppedBy) && !isBlockingCarpetSpread());
  if (isFloorReached && destroyParams.isHavingCarpet) board->carpet->AddCarpetFromGame(position);
  if (isSparingNeighbours) destroyParams.AddSlotForSuspendedNeighbor(*this);
}

void Slot::OnDestroyNeighbourSlot(Slot& slotBeingDestroyed, SlotDestroyParams& destroyParams) {
  auto hit = components;
  for (SlotComponent* component : hit) {
    if (component->OnDestroyNeighbourSlotComponent(slotBeingDestroyed, destroyParams).stopPropagation) return;
  }
}

void Slot::OnUpdate(float deltaTime) {
  if (backLight) backLight->OnUpdate(deltaTime);
  ApplySlotGravity();
  // By index, since components may be removed during an update. The one after a removed one is updated next
  // step.
  for (size_t i = 0; i < components.size(); ++i) components[i]->OnUpdate(deltaTime);
}

}  // namespace QvMatch3
