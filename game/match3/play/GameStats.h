// Statistics of one board, for measuring levels.
#pragma once

#include <cstdint>
#include <vector>

#include "game/match3/kinds/IntVector2.h"

namespace QvMatch3 {

struct GameStats {
  enum class MoveType { Unknown, Match, PowerupActivation, PowerupMix, PowerupTap };

  struct Move {
    IntVector2 fromPosition;
    IntVector2 toPosition;  // equals fromPosition for a tap
    MoveType moveType = MoveType::Unknown;
    int64_t frameWhenActivated = 0;  // Match3Board::currentFrameIndex
  };

  std::vector<Move> moves;  // including those without an effect, but not refused ones
  int initialSeed = 0;

  // Goal items are counted by what collected them. Matches and new powerups are counted by what made them:
  // the player's move, or a cascade ("inertion").
  int goalsFromPowerups = 0, goalsFromUserMatches = 0, goalsFromInertion = 0;
  int matchesFromUser = 0, matchesFromInertion = 0;
  int powerupsCreatedFromUser = 0, powerupsCreatedFromInertion = 0;

  int powerupsUsedBySwipe = 0, powerupsMixed = 0, powerupsUsedByTap = 0;
  int shuffles = 0;
  int noUsefulMovesTurns = 0;  // when the automatic player found nothing better than a random move
};

}  // namespace QvMatch3
