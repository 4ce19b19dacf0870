// What a hand can do to a level besides painting single cells: it draws belts, portals, and whatever lies on
// several cells. What is there already and is clicked once goes away.
#pragma once

#include <string>
#include <vector>

#include "game/match3/levels/LevelDefinition.h"
#include "game/match3/levels/LevelSigns.h"

namespace QvMatch3 {

using LevelCell = LevelDefinition::SlotDefinition;

// Lays one sign over what stands there. A new piece takes the old one's colour and its layers with it, a way
// to fall the old way; "no cell" takes all.
void LaySign(const LevelSign& sign, LevelCell& cell);
bool IsPiece(const LevelSign& sign);  // it says what stands in the cell, or that there is none

// The cells from one to the other, without the first: however fast the hand was, none is left out. Step by
// step along the sides, or over corners too.
std::vector<IntVector2> CellsBetween(IntVector2 from, IntVector2 to, bool overCorners);

// The belt runs on from one cell to its neighbour.
void DrawBelt(LevelDefinition& level, IntVector2 from, IntVector2 to);
void EraseBelt(LevelDefinition& level, IntVector2 cell);

void DrawPortal(LevelDefinition& level, IntVector2 entrance, IntVector2 exit);
bool ErasePortal(LevelDefinition& level, IntVector2 end);  // false when there is none

// Two corners of what is covered, in any order.
void DrawBuried(LevelDefinition& level, IntVector2 corner, IntVector2 opposite);
void DrawMonster(LevelDefinition& level, IntVector2 corner, IntVector2 opposite, ItemColor color);

// From one cell to its neighbour, or a tap on one. What would match is found by the colours that lie there.
void DrawTaughtMove(LevelDefinition& level, IntVector2 from, IntVector2 to);

// A colour of a generator's column, or the next one behind it.
void DrawGeneratorChip(GeneratorSetup& setup, size_t row, ItemColor color);

}  // namespace QvMatch3
