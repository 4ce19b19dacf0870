// Builds the frame along the outline of any set of cells, and the floor below them. The set may have holes
// and islands.
//
// The frame takes its pieces from a picture of 4 x 4 cells. The outer ring is the outline of a block, seen
// from outside; the four cells in the middle are the corners of a hole.
#pragma once

#include "engine/draw/MeshBuilder.h"
#include "game/match3/levels/TilesSlotsProvider.h"

namespace QvMatch3 {

struct BorderShape {
  float slotSize = 1;
  float borderSize = 0.25f;               // how wide the frame is
  float borderOffset = 0;                 // how much of that covers the cells
  bool dontConnectDiagonalSlots = false;  // cells that only touch at a corner get frames of their own
};

void AddBorder(MeshBuilder& mesh, TilesSlotsProvider& slots, const BorderShape& shape);

// Draws the whole picture on each cell. With dontConnectDiagonalSlots, the floor stays within the frame.
void AddFloor(MeshBuilder& mesh, TilesSlotsProvider& slots, const BorderShape& shape);

}  // namespace QvMatch3
