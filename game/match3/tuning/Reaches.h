// How far every powerup, every pair of powerups and every hammer reaches, in cells from its centre. Effects,
// previews and the scores of moves all read it here.
#pragma once

namespace QvMatch3::Reaches {

// Blasts, around the centre.
inline constexpr int bomb = 2;
inline constexpr int doubleBomb = 3;
inline constexpr int seekingMissile = 1;  // where it takes off; and that of two, one after the other

// Crosses: rows and columns beside the one through the centre. Each runs to the edge of the board.
inline constexpr int doubleRocket = 0;
inline constexpr int rocketWithBomb = 1;
inline constexpr int powerHammer = 0;

// A rocket takes its row or its column, a hammer the cell that it strikes, a disco ball its colour on the
// whole board, and two disco balls everything.

}  // namespace QvMatch3::Reaches
