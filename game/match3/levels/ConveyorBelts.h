// The conveyor belts of a level, derived from its cells.
//
// A run is a straight chain of belt cells that lead into each other in one direction. A belt is a chain of
// runs, each of which leads into the next. All pointers refer to cells of the level, which must outlive them.
#pragma once

#include <vector>

#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

struct LevelDefinition::ConveyorBeltLinearSegment {
  std::vector<const SlotDefinition*> slotList;  // in the direction of travel

  const SlotDefinition* enterSlot() const { return slotList.empty() ? nullptr : slotList.front(); }
  const SlotDefinition* exitSlot() const { return slotList.empty() ? nullptr : slotList.back(); }
  IntVector2 direction() const { return slotList.empty() ? IntVector2{} : enterSlot()->conveyorDirection; }
  IntVector2 exitPosition() const {  // the cell that it leads into
    return slotList.empty() ? IntVector2{} : exitSlot()->position + exitSlot()->conveyorDirection;
  }

  bool IsContaining(IntVector2 cell) const;
  bool IsContaining(const SlotDefinition* slot) const;

  // No cell belongs to two runs.
  bool operator==(const ConveyorBeltLinearSegment& other) const { return enterSlot() == other.enterSlot(); }
};

struct LevelDefinition::ConveyorBelt {
  std::vector<ConveyorBeltLinearSegment> segmentList;
  bool isLoop = false;  // the last run leads into the first

  const ConveyorBeltLinearSegment& firstSegment() const { return segmentList.front(); }
  const ConveyorBeltLinearSegment& lastSegment() const { return segmentList.back(); }
  IntVector2 firstPosition() const { return firstSegment().enterSlot()->position; }
  IntVector2 lastPosition() const { return lastSegment().exitSlot()->position; }

  bool IsContaining(IntVector2 cell) const;
  bool IsContaining(const ConveyorBeltLinearSegment& segment) const;
};

struct LevelDefinition::ConveyorBelts {
  std::vector<ConveyorBelt> conveyorBeltList;
  std::vector<ConveyorBeltLinearSegment> linearSegmentsList;

  explicit ConveyorBelts(const LevelDefinition& level);

  // Whether a board gets a slot for the cell. A gap gets one only if it lies on a belt.
  bool HasSlot(const SlotDefinition& cell) const;

  bool IsPartOfConveyor(IntVector2 cell) const;
  bool IsPartOfConveyor(const ConveyorBeltLinearSegment& segment) const;
  bool IsPartOfLinearSegmentList(const SlotDefinition* slot) const;

  // Null where the belt starts or ends.
  const ConveyorBeltLinearSegment* SegmentPriorTo(const ConveyorBeltLinearSegment& next) const;
  const ConveyorBeltLinearSegment* SegmentAfter(const ConveyorBeltLinearSegment& previous) const;

 private:
  void FindRuns(const LevelDefinition& level);
  void JoinRuns();
  // Null if the runs before this one form a circle that doesn't include it.
  const ConveyorBeltLinearSegment* StartOfBelt(const ConveyorBeltLinearSegment& run) const;
};

}  // namespace QvMatch3
