// What one thing on a board looks like, as far as it does not change by itself: whoever draws the board takes
// the template for it from this. Layers and counts, which do change, stand in the thing itself.
#pragma once

#include "game/match3/kinds/ChipType.h"
#include "game/match3/kinds/IntVector2.h"
#include "game/match3/kinds/ItemColor.h"
#include "game/match3/kinds/PieceType.h"

namespace QvMatch3 {

struct PieceLook {
  PieceType pieceType = PieceType::Chip;
  ChipType chipType = ChipType::Unknown;         // Unknown: any template of that type will do
  ChipType displayChipType = ChipType::Unknown;  // what it shows; a template without that look shows chipType
  ItemColor itemColor = ItemColor::Unknown;
  IntVector2 direction = {};     // of a wall, a ramp, an exit, a flying rocket; where something buried points
  IntVector2 size{1, 1};         // of a monster, or something buried, in cells
  bool isPatternActive = false;  // on the darker half of the floor
  bool isHoldingNothing = false;  // of a basket
  bool isExit = false;            // of a pipe
  int colorIndex = 0;             // of pipes and belts
  bool isPowerHammer = false;
};

}  // namespace QvMatch3
