// Draws the parts of a level that the brush can't paint: belts, portals, and everything that covers several
// cells. A click on something that is already there erases it.
#pragma once

#include <string>
#include <vector>

#include "game/match3/levels/LevelDefinition.h"
#include "game/match3/levels/LevelSigns.h"

namespace QvMatch3 {

using LevelCell = LevelDefinition::SlotDefinition;

// Adds a sign to a cell. A new piece also removes the old one's colour and layers, and a new direction of
// falling removes the old one. The sign for "no cell" removes everything.
void LaySign(const LevelSign& sign, LevelCell& cell);
bool IsPiece(const LevelSign& sign);  // it says which piece is in the cell, or that there is no cell

// The cells from one to the other, without the first, so that a fast stroke leaves none out. Without
// overCorners, each step goes to one of the four sides.
std::vector<IntVector2> CellsBetween(IntVector2 from, IntVector2 to, bool overCorners);

// Continues a belt from one cell to its neighbour.
void DrawBelt(LevelDefinition& level, IntVector2 from, IntVector2 to);
void EraseBelt(LevelDefinition& level, IntVector2 cell);

void DrawPortal(LevelDefinition& level, IntVector2 entrance, IntVector2 exit);
bool ErasePortal(LevelDefinition& level, IntVector2 end);  // returns false if there is none

// These take any two opposite corners of the covered rectangle.
void DrawBuried(LevelDefinition& level, IntVector2 corner, IntVector2 opposite);
void DrawMonster(LevelDefinition& level, IntVector2 corner, IntVector2 opposite, ItemColor color);

// Adds a tutorial for a swap of two neighbours, or for a tap if both cells are the same. The cells that match
// are found by their colours. A tap on a cell that already has a tutorial removes it.
void DrawTaughtMove(LevelDefinition& level, IntVector2 from, IntVector2 to);

// Sets a colour in a generator's column, or adds one at its end.
void DrawGeneratorChip(GeneratorSetup& setup, size_t row, ItemColor color);

}  // namespace QvMatch3
