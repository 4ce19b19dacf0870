// What one thing on a board looks like. Rendering chooses a template by it. Layers and counts, which change
// during play, are stored in the thing itself.
#pragma once

#include "game/match3/kinds/ChipType.h"
#include "game/match3/kinds/IntVector2.h"
#include "game/match3/kinds/ItemColor.h"
#include "game/match3/kinds/PieceType.h"

namespace QvMatch3 {

struct PieceLook {
  PieceType pieceType = PieceType::Chip;
  ChipType chipType = ChipType::Unknown;         // Unknown if any template of that type will do
  ChipType displayChipType = ChipType::Unknown;  // the look to show; a template without it shows chipType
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
