// Makes a board from a level:
//
// 1. The colours of the level, and a colour for every cell that leaves it to the board.
// 2. A slot for every playable cell, with all that the cell asks for.
// 3. What lies on several slots: buried elements, carpet, monsters.
// 4. The ways between slots, the order in which they are updated, the belts, the spread of bubbles.
//
// A seeded game repeats only if every draw comes in its place, so the order of all this is part of the game.
#pragma once

#include <functional>

#include "game/match3/levels/LevelDefinition.h"
#include "game/match3/levels/TilesSlotsProvider.h"

namespace QvMatch3 {

class Match3Game;

// The game has a fresh board with seeded random sources.
void CreateBoard(Match3Game& game);

// Tells the goals what there is to collect, and what will come.
void AddToGoalsAtStart(Match3Game& game);

// The cells whose ground is drawn differently: holes, and all of the belts.
ListSlotsProvider HolesAndBelts(const LevelDefinition& level);

}  // namespace QvMatch3
