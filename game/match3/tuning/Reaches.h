// How far every powerup, every pair of powerups and every hammer reaches, in cells from its centre. Effects,
// previews and the scores of moves all use these values.
#pragma once

namespace QvMatch3::Reaches {

// Blasts, around the centre.
inline constexpr int bomb = 2;
inline constexpr int doubleBomb = 3;
inline constexpr int seekingMissile = 1;  // around the place where it takes off; also for two missiles

// Crosses: the number of rows and columns on each side of the central one. Each runs to the
// edge of the board.
inline constexpr int doubleRocket = 0;
inline constexpr int rocketWithBomb = 1;
inline constexpr int powerHammer = 0;

// A rocket hits its row or its column, a hammer one cell, a disco ball its colour on the whole board, and two
// disco balls everything.

}  // namespace QvMatch3::Reaches
