#include "game/match3/player/HeuristicAIPlayer.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/match3/play/MoveScores.h"

namespace QvMatch3 {
namespace {

using PotentialMatch = Match3Game::PotentialMatch;

// Compares what the moves themselves achieve first. Of the powerups that they create, only goals and
// obstacles count.
bool IsBefore(const PotentialMatch& a, const PotentialMatch& b) {
  auto key = [](const PotentialMatch& move) {
    return std::tuple(move.actionScore.ByWeight(), move.powerupCreatedScore.goalsCount,
                      move.powerupCreatedScore.obstaclesDestroyed);
  };
  return key(a) > key(b);
}

// Keeps `left` moves, chosen at random.
void Overlook(std::vector<PotentialMatch>& moves, size_t left, Match3Game& game) {
  if (moves.size() <= left) return;
  for (size_t i = 0; i < left; ++i) {
    const int other = game.RandomRange(static_cast<int>(i), static_cast<int>(moves.size()));
    std::swap(moves[i], moves[static_cast<size_t>(other)]);
  }
  moves.resize(left);
}

void Play(const PotentialMatch& move, Match3Game& game) {
  auto swap = [&](IntVector2 from, IntVector2 to) { game.TrySwitchSlots(from, to, true); };
  if (move.potentialMatch)
    return swap(move.potentialMatch->positionOfSlotMissingForMatch(), move.potentialMatch->swipeSlot);
  if (move.powerupCombine)
    return swap(move.powerupCombine->powerupSlot->position, move.powerupCombine->exchangeSlot->position);
  const auto& activation = *move.powerupActivation;
  if (activation.isTap()) return game.TapOnSlot(activation.powerupSlot->position, nullptr);
  swap(activation.powerupSlot->position, activation.exchangeSlot->position);
}

std::string WayOf(const PotentialMatch& move) {
  auto way = [](IntVector2 from, IntVector2 to) { return Concat(from, " -> ", to); };
  if (move.potentialMatch)
    return way(move.potentialMatch->swipeSlot, move.potentialMatch->positionOfSlotMissingForMatch());
  if (move.powerupCombine)
    return way(move.powerupCombine->exchangeSlot->position, move.powerupCombine->powerupSlot->position);
  const auto& activation = *move.powerupActivation;
  if (activation.isTap()) return Concat(activation.powerupSlot->position, " -> TAP");
  return way(activation.exchangeSlot->position, activation.powerupSlot->position);
}

}  // namespace

void HeuristicAIPlayer::FindBestMove() {
  Match3Board& board = game_.board;
  game_.goals.FillSlotData(game_);
  board.potentialMatches.FindPotentialMatches(game_);
  board.powerupActivations.Fill(game_);
  board.powerupCombines.Fill(game_);

  std::vector<PotentialMatch> moves;
  AddPotentialMatches(game_, CreatedPowerup::BestOfEach, moves);
  AddPowerupActivations(game_, moves);
  AddPowerupCombines(game_, moves);
  if (moves.empty()) return Log::Info("NO MOVES");
  if (const int noticed = game_.initParams.aiMovesNoticed; noticed > 0)
    Overlook(moves, static_cast<size_t>(noticed), game_);
  std::ranges::stable_sort(moves, IsBefore);

  size_t chosen = 0;
  if (moves[0].actionScore.isZero() && moves[0].powerupCreatedScore.isZero()) {  // nothing helps
    chosen = static_cast<size_t>(game_.RandomRange(0, static_cast<int>(moves.size())));
    ++board.gameStats.noUsefulMovesTurns;
  }
  Play(moves[chosen], game_);

  if (!game_.initParams.isAIDebug) return;
  Log::Info("MOVE ", board.userMovesCount);
  for (size_t i = 0; i < moves.size(); ++i)
    Log::Info(i, " Score: ", moves[i].actionScore.ToDebugString(), " ", WayOf(moves[i]));
  Log::Error("DEBUG END ", board.userMovesCount);
}

}  // namespace QvMatch3
