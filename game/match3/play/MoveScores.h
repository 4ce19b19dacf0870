// Functions that list all moves that are possible now, with their scores. Hints and the automatic player
// build such a list, each in its own order, and choose from it. Call Match3Goals::FillSlotData first, in
// the same step.
#pragma once

#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {

// A move that creates a powerup is also scored by what the powerup could do next. The powerup could be used
// in several ways, whose scores are reduced to one:
enum class CreatedPowerup {
  BestOfEach,  // the most goals of any way, and the most obstacles of any way
  LastGain,    // the last way that has more goals or obstacles than the one chosen before
};

void AddPotentialMatches(Match3Game& game, CreatedPowerup created,
                         std::vector<Match3Game::PotentialMatch>& list);
void AddPowerupActivations(Match3Game& game, std::vector<Match3Game::PotentialMatch>& list);
void AddPowerupCombines(Match3Game& game, std::vector<Match3Game::PotentialMatch>& list);

}  // namespace QvMatch3
