// The shapes that lie around and below any set of cells, holes and islands included: a frame along the
// outline, and a floor.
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
  float borderOffset = 0;                 // how much of that lies on the cells
  bool dontConnectDiagonalSlots = false;  // cells that only touch at a corner get frames of their own
};

void AddBorder(MeshBuilder& mesh, TilesSlotsProvider& slots, const BorderShape& shape);

// The whole picture on each cell. Where cells at a corner don't connect, the floor stays within the frame.
void AddFloor(MeshBuilder& mesh, TilesSlotsProvider& slots, const BorderShape& shape);

}  // namespace QvMatch3
