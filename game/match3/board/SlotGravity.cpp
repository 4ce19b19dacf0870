// How contents get from slot to slot.
//
// 1. Once the board is built, each slot knows all ways out of it, in the order in which they are tried: along
//    its gravity, through a portal, over a gap, and last diagonally.
// 2. In each step a slot passes its contents on by the first way that is open and leads to a free slot. Slots
//    near the end of the flow are updated first, so a column moves as one.
// 3. Contents slide diagonally (sandflow) only into a slot that nothing can still fall into.
#include "engine/base/Log.h"
#include "game/match3/board/Match3Board.h"
#include "game/match3/board/Slot.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/Chip.h"

namespace QvMatch3 {

void Slot::LinkJumps() {
  for (IntVector2 direction : gravity.forceDirections()) {
    IntVector2 place = position + direction;
    if (board->GetSlot(place)) continue;
    while (board->IsInBoard(place) && !board->GetSlot(place)) place += direction;
    if (Slot* target = board->GetSlot(place)) jumpDestinationSlots.push_back(target);
  }
}

void Slot::FillMoveToSlots() {
  moveToSlots.clear();
  auto& forces = gravity.forceDirections();
  for (IntVector2 force : forces) {
    if (Slot* next = board->GetSlot(position + force)) {
      moveToSlots.push_back({MoveToSlotType::Gravity, next, force, -force});
    }
  }
  if (!forces.empty()) {
    IntVector2 out = forces.front();
    for (Slot* exit : portalDestinationSlots) {
      auto& exitForces = exit->gravity.forceDirections();
      if (!exitForces.empty())
        moveToSlots.push_back({MoveToSlotType::Portal, exit, out, -exitForces.front()});
    }
    for (Slot* target : jumpDestinationSlots)
      moveToSlots.push_back({MoveToSlotType::Jump, target, out, -out});
  }
  for (const Gravity::SandflowDirection& slide : gravity.sandflowDirections()) {
    Slot* diagonal = board->GetSlot(position + slide.offset());
    if (diagonal && diagonal->gravity.IsLettingIn(slide)) {
      moveToSlots.push_back({MoveToSlotType::Sandflow, diagonal, slide.direction});
    }
  }
}

bool Slot::IsOpen(const MoveToSlot& way) const {
  if (way.type != MoveToSlotType::Sandflow)
    return !IsBlockingPath(way.out) && !way.slot->IsBlockingPath(way.back);

  // Contents slide round the corner over the cell beside or the cell below. A hole there doesn't stop them,
  // but a wall on one route does if the other route has a wall or a hole.
  IntVector2 beside = position + way.out;
  IntVector2 below = way.slot->position - way.out;
  auto isWalled = [&](IntVector2 corner) {
    return IsWallBetween(*board, position, corner) || IsWallBetween(*board, corner, way.slot->position);
  };
  auto isBlocked = [&](IntVector2 corner) { return !board->GetSlot(corner) || isWalled(corner); };
  return !(isWalled(beside) && isBlocked(below)) && !(isWalled(below) && isBlocked(beside));
}

void Slot::FillIncomingGravitySlots() {
  for (const MoveToSlot& way : moveToSlots) {
    if (way.type != MoveToSlotType::Sandflow) AddOnce(way.slot->incomingGravitySlots, this);
  }
}

bool Slot::IsFallingInto(const Slot& slot) const {
  return std::ranges::any_of(moveToSlots, [&](const MoveToSlot& way) {
    return way.slot == &slot && way.type != MoveToSlotType::Sandflow && IsOpen(way);
  });
}

void Slot::SetMaxDistanceToEnd(int depth) {
  if (maxDistanceToEnd > 0) return;
  if (depth > 100) {
    Log::Error("LOOP DETECTED");
    maxDistanceToEnd = depth;
    return;
  }
  int longest = 0;
  for (const MoveToSlot& way : moveToSlots) {
    if (!IsOpen(way)) continue;
    way.slot->SetMaxDistanceToEnd(depth + 1);
    longest = std::max(longest, way.slot->maxDistanceToEnd);
  }
  maxDistanceToEnd = longest + 1;
}

void Slot::ApplySlotGravity() {
  if (isSlotGravitySuspended()) return;
  if (!isSomethingMoveableByGravityInSlot()) {
    if (canGenerateChip) GenerateChip();
    return;
  }
  for (const MoveToSlot& way : moveToSlots) {
    if (!way.slot->CanAcceptFallingChip() || !IsOpen(way)) continue;
    if (way.type == MoveToSlotType::Sandflow && way.slot->isReacheableByGeneratorOrChip()) continue;
    MoveContentsToSlotByGravity(*way.slot, {.isFromPortal = way.type == MoveToSlotType::Portal});
    return;
  }
}

void Slot::MoveContentsToSlotByGravity(Slot& nextSlot, const MoveContentsToSlotParams& moveParams) {
  if (nextSlot.isMoveIntoSlotSuspended()) return;
  for (size_t i = 0; i < components.size();) {
    SlotComponent* component = components[i];
    if (!component->isMovedByGravity()) {
      ++i;
      continue;
    }
    RemoveComponent(component);
    nextSlot.AddComponent(component);
    component->OnMovedBySlotGravity(*this, nextSlot, moveParams);
  }
}

Slot* Slot::NextSlotToPushToWithoutSandflow() const {
  for (const MoveToSlot& way : moveToSlots) {
    if (way.type != MoveToSlotType::Sandflow && IsOpen(way)) return way.slot;
  }
  return nullptr;
}

// Searches against the flow, through the ways that are open at the moment, since walls come and go. Where
// slots have two ways in, the number of routes multiplies. So a search enters a slot again only by a shorter
// route.

bool Slot::IsNewTo(uint32_t search, int depth) {
  if (search_ == search && searchDepth_ <= depth) return false;
  search_ = search;
  searchDepth_ = depth;
  return true;
}

bool Slot::isReacheableByGeneratorOrChip() {
  return IsReacheable(++board->searches, 0);
}

bool Slot::IsReacheable(uint32_t search, int depth) {
  if (!IsNewTo(search, depth) || isPreventingGravity()) return false;
  if (canGenerateChip || isSomethingMoveableByGravityInSlot()) return true;
  if (depth > Gravity::longestPath) {
    Log::Error("MAX DEPTH REACHED");
    return false;
  }
  return std::ranges::any_of(incomingGravitySlots, [&](Slot* from) {
    return from->IsFallingInto(*this) && from->IsReacheable(search, depth + 1);
  });
}

Chip* Slot::FirstReacheableChip() {
  return FirstReacheableChip(++board->searches, 0);
}

Chip* Slot::FirstReacheableChip(uint32_t search, int depth) {
  if (!IsNewTo(search, depth)) return nullptr;
  if (chip()) return chip();
  if (isPreventingGravity()) return nullptr;
  if (depth > Gravity::longestPath) {
    Log::Error("MAX DEPTH REACHED");
    return nullptr;
  }
  for (Slot* from : incomingGravitySlots) {
    if (!from->IsFallingInto(*this)) continue;
    if (Chip* found = from->FirstReacheableChip(search, depth + 1)) return found;
  }
  return nullptr;
}

}  // namespace QvMatch3
