#include "game/match3/levels/ConveyorBelts.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace QvMatch3 {

using Run = LevelDefinition::ConveyorBeltLinearSegment;
using Belt = LevelDefinition::ConveyorBelt;
using Belts = LevelDefinition::ConveyorBelts;

bool Run::IsContaining(IntVector2 cell) const {
  return std::ranges::any_of(slotList, [&](auto* slot) { return slot->position == cell; });
}

bool Run::IsContaining(const SlotDefinition* slot) const {
  return std::ranges::count(slotList, slot) > 0;
}

bool Belt::IsContaining(IntVector2 cell) const {
  return std::ranges::any_of(segmentList, [&](auto& run) { return run.IsContaining(cell); });
}

bool Belt::IsContaining(const Run& segment) const {
  return std::ranges::count(segmentList, segment) > 0;
}

Belts LevelDefinition::GetConveyorBelts() const {
  return ConveyorBelts(*this);
}

Belts::ConveyorBelts(const LevelDefinition& level) {
  FindRuns(level);
  JoinRuns();
}

bool Belts::HasSlot(const SlotDefinition& cell) const {
  if (cell.slotType == SlotType::Empty) return false;
  return cell.chipType != ChipType::EmptyConveyorSpace || IsPartOfConveyor(cell.position);
}

bool Belts::IsPartOfConveyor(IntVector2 cell) const {
  return std::ranges::any_of(conveyorBeltList, [&](auto& belt) { return belt.IsContaining(cell); });
}

bool Belts::IsPartOfConveyor(const Run& segment) const {
  return std::ranges::any_of(conveyorBeltList, [&](auto& belt) { return belt.IsContaining(segment); });
}

bool Belts::IsPartOfLinearSegmentList(const SlotDefinition* slot) const {
  return std::ranges::any_of(linearSegmentsList, [&](auto& run) { return run.IsContaining(slot); });
}

const Run* Belts::SegmentPriorTo(const Run& next) const {
  for (auto& run : linearSegmentsList) {
    if (next.IsContaining(run.exitPosition())) return &run;
  }
  return nullptr;
}

const Run* Belts::SegmentAfter(const Run& previous) const {
  for (auto& run : linearSegmentsList) {
    if (run.IsContaining(previous.exitPosition())) return &run;
  }
  return nullptr;
}

void Belts::FindRuns(const LevelDefinition& level) {
  for (auto& slot : level.boardSlots()) {
    if (!slot.isConveyorDirectionSet() || IsPartOfLinearSegmentList(&slot)) continue;
    IntVector2 direction = slot.conveyorDirection;
    auto neighbour = [&](const SlotDefinition* from, IntVector2 step) -> const SlotDefinition* {
      auto* next = level.GetSlot(from->position + step);
      return next && next->isConveyorDirectionSet() && next->conveyorDirection == direction ? next : nullptr;
    };

    auto* first = &slot;
    while (auto* before = neighbour(first, -direction)) first = before;

    Run& run = linearSegmentsList.emplace_back();
    for (auto* next = first; next; next = neighbour(next, direction)) run.slotList.push_back(next);
  }
}

const Run* Belts::StartOfBelt(const Run& run) const {
  auto* start = &run;
  for (size_t steps = 0; steps <= linearSegmentsList.size(); ++steps) {
    auto* before = SegmentPriorTo(*start);
    if (!before) return start;
    if (before == &run) return &run;  // the belt is a loop
    start = before;
  }
  return nullptr;
}

void Belts::JoinRuns() {
  auto fail = [] { Log::Error("CONVEYOR LIST HAS MULTIPLE ENTRIES"); };
  for (auto& run : linearSegmentsList) {
    if (IsPartOfConveyor(run)) continue;
    auto* start = StartOfBelt(run);
    if (!start) {
      fail();
      continue;
    }
    ConveyorBelt belt;
    auto* next = start;
    do {
      belt.segmentList.push_back(*next);
      next = SegmentAfter(*next);
    } while (next && next != start && belt.segmentList.size() <= linearSegmentsList.size());
    if (next && next != start) {
      fail();
      continue;
    }
    belt.isLoop = next == start;
    conveyorBeltList.push_back(std::move(belt));
  }
}

}  // namespace QvMatch3
