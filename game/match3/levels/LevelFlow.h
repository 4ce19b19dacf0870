// The ways that pieces can take through the cells of a level, after everything that can be cleared
// has been cleared.
#pragma once

#include <set>
#include <vector>

#include "game/match3/kinds/Gravity.h"
#include "game/match3/levels/ConveyorBelts.h"

namespace QvMatch3 {

class LevelFlow {
 public:
  using Cell = LevelDefinition::SlotDefinition;
  using Cells = std::vector<const Cell*>;

  explicit LevelFlow(const LevelDefinition& level);  // the level must not change meanwhile

  bool HasSlot(IntVector2 position) const;  // whether a board has one here

  // The cell, if pieces can get to it. Null if it has no slot, or if something stays there to the end.
  const Cell* At(IntVector2 position) const;
  const Cells& cells() const { return cells_; }

  Cells FallsTo(const Cell& from) const;   // straight on, through a portal or over a gap
  Cells SlidesTo(const Cell& from) const;  // diagonally
  bool IsPassable(const LevelDefinition::Portal& portal) const;
  bool IsOnBelt(const Cell& cell) const { return belts_.IsPartOfConveyor(cell.position); }
  Cells BeltOf(const Cell& cell) const;  // all cells of its belt; empty if it has none

  bool IsWallBetween(IntVector2 from, IntVector2 to) const;  // only for neighbours

  // All cells that a piece can reach from the given ones, by falling, sliding and belts, and by the player's
  // swaps if withSwaps is set.
  std::set<const Cell*> ReachedFrom(Cells starts, bool withSwaps = false) const;

  // Cells on which pieces can go round for ever; empty if every way ends. A generator that feeds the circle
  // doesn't stop it, since the pieces in it may always move on before new ones fall in.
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
