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

class Match3GameHost;
class PieceFactory;

// Chooses colours for the cells of a board, row by row from the bottom, so that nothing matches by itself and
// a move is possible. It may draw from the board's random source, and finds the colours to choose from on the
// board.
using BoardPopulation = std::function<std::vector<ItemColor>(const LevelDefinition& level)>;

// The host has a fresh board with a seeded random source. The level has to live as long as the board.
void CreateBoard(Match3GameHost& game, PieceFactory& pieces, const LevelDefinition& level,
                 const BoardPopulation& populate);

// Tells the host what there is to collect, and what will come.
void AddToGoalsAtStart(Match3GameHost& game);

// The cells whose ground is drawn differently: holes, and all of the belts.
ListSlotsProvider HolesAndBelts(const LevelDefinition& level);

}  // namespace QvMatch3
