#include "game/match3/play/MoveScores.h"

#include <algorithm>

namespace QvMatch3 {
namespace {

ActionScore PowerupCreatedScore(Match3Game& game, const PotentialMatches::CompoundSlotsSet& move,
                                CreatedPowerup created) {
  const ChipType powerup = move.createdPowerup();
  if (powerup == ChipType::DiscoBall) return {.goalsCount = 20, .obstaclesDestroyed = 20};
  ActionScore sum;
  Slot& place = *game.GetSlot(move.positionOfSlotMissingForMatch());
  for (auto& activation : game.board.powerupActivations.CreatePotentialActivations(powerup, place)) {
    const ActionScore score = activation.GetActionScore(game);
    if (created == CreatedPowerup::BestOfEach) {
      sum.goalsCount = std::max(sum.goalsCount, score.goalsCount);
      sum.obstaclesDestroyed = std::max(sum.obstaclesDestroyed, score.obstaclesDestroyed);
    } else if (score.goalsCount > sum.goalsCount || score.obstaclesDestroyed > sum.obstaclesDestroyed) {
      sum = score;
    }
  }
  return sum;
}

}  // namespace

void AddPotentialMatches(Match3Game& game, CreatedPowerup created,
                         std::vector<Match3Game::PotentialMatch>& list) {
  for (const auto* move : game.board.potentialMatches.matchesList()) {
    const ActionScore score = move->GetActionScore(game);
    list.push_back({.actionScore = score, .potentialMatch = move});
    if (score.powerupsCreated > 0)
      list.back().powerupCreatedScore = PowerupCreatedScore(game, *move, created);
  }
}

void AddPowerupActivations(Match3Game& game, std::vector<Match3Game::PotentialMatch>& list) {
  for (const auto& activation : game.board.powerupActivations.powerups)
    list.push_back({.actionScore = activation.GetActionScore(game), .powerupActivation = &activation});
}

void AddPowerupCombines(Match3Game& game, std::vector<Match3Game::PotentialMatch>& list) {
  for (const auto& combine : game.board.powerupCombines.combines)
    list.push_back({.actionScore = combine.GetActionScore(game), .powerupCombine = &combine});
}

}  // namespace QvMatch3
