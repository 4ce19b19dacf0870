// Creates a board from a level:
//
// 1. The colours of the level, and a colour for every cell that doesn't have a fixed one.
// 2. A slot for every playable cell, with everything that the level places there.
// 3. Things that cover several slots: buried elements, carpet, monsters.
// 4. The ways between slots, the order in which slots are updated, the conveyor belts, the spread of bubbles.
//
// A seeded game repeats only if all random draws are made in the same order, so the order of these steps
// must not change.
#pragma once

#include <functional>

#include "game/match3/levels/LevelDefinition.h"
#include "game/match3/levels/TilesSlotsProvider.h"

namespace QvMatch3 {

class Match3Game;

// The game must have a new board with seeded random sources.
void CreateBoard(Match3Game& game);

// Tells the goals how many things of each kind are on the board, and how many generators will release later.
void AddToGoalsAtStart(Match3Game& game);

// The cells whose ground is drawn differently: holes, and the cells of belts.
ListSlotsProvider HolesAndBelts(const LevelDefinition& level);

}  // namespace QvMatch3
