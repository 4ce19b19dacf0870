// The conveyor belts of a level, as its cells lay them out.
//
// A run is a straight chain of belt cells that follow one another in one direction. A belt is a chain of
// runs, each of which leads into the next. All of it points into the level that it was asked of.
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

  // No cell is in two runs.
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

  // Whether a board has a slot for the cell. A gap is one only where a belt carries it along.
  bool HasSlot(const SlotDefinition& cell) const;

  bool IsPartOfConveyor(IntVector2 cell) const;
  bool IsPartOfConveyor(const ConveyorBeltLinearSegment& segment) const;
  bool IsPartOfLinearSegmentList(const SlotDefinition* slot) const;

  // None where the belt starts or ends.
  const ConveyorBeltLinearSegment* SegmentPriorTo(const ConveyorBeltLinearSegment& next) const;
  const ConveyorBeltLinearSegment* SegmentAfter(const ConveyorBeltLinearSegment& previous) const;

 private:
  void FindRuns(const LevelDefinition& level);
  void JoinRuns();
  // None when what comes before the run goes in a circle without it.
  const ConveyorBeltLinearSegment* StartOfBelt(const ConveyorBeltLinearSegment& run) const;
};

}  // namespace QvMatch3
