// What a board wants to be seen of one thing. Whoever draws the board is asked once for each thing, when it
// is made, and answers with an object that looks like that. A board without visuals has nobody to ask.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "game/match3/board/Slot.h"
#include "game/match3/kinds/PieceType.h"
#include "game/match3/levels/ConveyorBelts.h"

namespace QvMatch3 {

struct PieceLook {
  // Which template.
  PieceType pieceType;
  std::optional<ChipType> chipType = {};  // any will do without

  // What it shows. A template that has no such display falls back to chipType.
  std::optional<ChipType> displayChipType = {};
  ItemColor itemColor = ItemColor::Unknown;
  int layer = 0;
  bool isHoldingNothing = false;  // of a basket

  // Where.
  const Slot* slot = nullptr;
  IntVector2 direction = {};     // of a wall or a ramp
  bool isPatternActive = false;  // of the floor: every other slot is darker

  // Of portals and belts.
  const LevelDefinition::ConveyorBelt* belt = nullptr;  // gone after the answer
  bool isExit = false;
  int colorIndex = 0;
};

// The parts of the object that the board talks to (PieceVisuals.h); none when there is nothing to see.
using Visual = std::vector<Referable*>;
using VisualHook = std::function<Visual(const PieceLook&)>;

}  // namespace QvMatch3
