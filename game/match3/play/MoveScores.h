// Every move that there is now, with what it is worth. Hints and the automatic player make such a list, each
// in its own order, and choose from it. The goals' slot data has to be filled in before, in the same step.
#pragma once

#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {

// A move that creates a powerup gets a score for what the powerup could do next. It could be used in several
// ways, of which one score is made:
enum class CreatedPowerup {
  BestOfEach,  // the most goals of any, and the most obstacles of any
  LastGain,    // the last one that has more goals or more obstacles than the one before
};

void AddPotentialMatches(Match3Game& game, CreatedPowerup created,
                         std::vector<Match3Game::PotentialMatch>& list);
void AddPowerupActivations(Match3Game& game, std::vector<Match3Game::PotentialMatch>& list);
void AddPowerupCombines(Match3Game& game, std::vector<Match3Game::PotentialMatch>& list);

}  // namespace QvMatch3
