// The ways that pieces take over the cells of a level, once whatever can be cleared is out of their way.
#pragma once

#include <set>
#include <vector>

#include "game/match3/board/Gravity.h"
#include "game/match3/levels/ConveyorBelts.h"

namespace QvMatch3 {

class LevelFlow {
 public:
  using Cell = LevelDefinition::SlotDefinition;
  using Cells = std::vector<const Cell*>;

  explicit LevelFlow(const LevelDefinition& level);  // which stays as it is meanwhile

  bool HasSlot(IntVector2 position) const;  // on the board

  // The cells that pieces can get to. Elsewhere there is no slot, or something that stays to the end.
  const Cell* At(IntVector2 position) const;
  const Cells& cells() const { return cells_; }

  Cells FallsTo(const Cell& from) const;   // straight on, through a portal or over a gap
  Cells SlidesTo(const Cell& from) const;  // past an obstacle
  bool IsPassable(const LevelDefinition::Portal& portal) const;
  bool IsOnBelt(const Cell& cell) const { return belts_.IsPartOfConveyor(cell.position); }
  Cells BeltOf(const Cell& cell) const;  // all that it carries pieces to from there

  bool IsWallBetween(IntVector2 from, IntVector2 to) const;  // neighbours

  // Everywhere that a piece may come to from there, belts included, and the player's swaps if asked.
  std::set<const Cell*> ReachedFrom(Cells starts, bool withSwaps = false) const;

  // Cells on which pieces can go round for ever; none when every way has an end. A generator that feeds them
  // does not end it: what moves round may always be quicker than what falls in.
  Cells FindCircle() const;

 private:
  const LevelDefinition& level_;
  LevelDefinition::ConveyorBelts belts_;
  std::vector<LevelDefinition::Portal> portals_;
  Cells cells_;

  bool IsClosed(const Cell& cell, IntVector2 side) const;
  bool IsSlideOpen(IntVector2 from, const Gravity::SandflowDirection& slide) const;
};

}  // namespace QvMatch3
