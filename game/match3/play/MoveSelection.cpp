// Chooses the move that a hint shows, as the level prefers, and when to show it: after the player
// has been idle.
#include <algorithm>

#include "game/match3/actions/ShowPotentialMatchAction.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/play/MoveScores.h"
#include "game/match3/play/StageState.h"

namespace QvMatch3 {
namespace {

using PotentialMatch = Match3Game::PotentialMatch;
using CombineType = PowerupCombines::CombineType;
using MatchType = PotentialMatches::MatchType;

// Compares what the moves themselves achieve. Of equal ones, the first wins.
PotentialMatch BestByActionScore(const std::vector<PotentialMatch>& list) {
  auto best = std::ranges::max_element(
      list, {}, [](const PotentialMatch& move) { return move.actionScore.ByWeight(); });
  return best == list.end() ? PotentialMatch{} : *best;
}

// A disco ball is swapped with a piece only if clearing the piece's colour helps a goal.
bool IsHelpingGoals(const PowerupCombines::PowerupCombine& discoBallColor, Match3Game& game) {
  const Chip* chip = discoBallColor.exchangeSlot->chip();
  return chip && chip->canFormColorMatches() &&
         std::ranges::any_of(game.SlotsInDiscoBallDestroy(chip->itemColor, false), [&](Slot* slot) {
           return game.goals.IsDestroyingSlotCompleatingAGoal(slot, true);
         });
}

PotentialMatch SelectPowerupCombine(Match3Game& game) {
  for (CombineType type :
       {CombineType::DoubleDiscoBall, CombineType::DiscoBallBomb, CombineType::DiscoBallRocket,
        CombineType::DiscoBallSeekingMissle, CombineType::RocketBomb, CombineType::DoubleBomb,
        CombineType::DoubleRocket, CombineType::DoubleSeekingMissle, CombineType::BombSeekingMissle,
        CombineType::RocketSeekingMissle, CombineType::DiscoBallColor}) {
    for (const auto* combine : game.board.powerupCombines.FilterCombines(type)) {
      if (type != CombineType::DiscoBallColor || IsHelpingGoals(*combine, game))
        return {.actionScore = combine->GetActionScore(game), .powerupCombine = combine};
    }
  }
  return {};
}

PotentialMatch SelectPowerupActivation(Match3Game& game) {
  std::vector<PotentialMatch> list;
  AddPowerupActivations(game, list);
  return BestByActionScore(list);
}

std::vector<MatchType> MatchTypesToFind(SuggestMoveType suggestMoveType) {
  std::vector<MatchType> types;
  if (suggestMoveType == SuggestMoveType::BombsFirst) types = {MatchType::Bomb};
  if (suggestMoveType == SuggestMoveType::HorizontalVerticalMissleFirst) types = {MatchType::Rocket};
  if (suggestMoveType == SuggestMoveType::SeekingMissleFirst) types = {MatchType::SeekingMissle};
  if (suggestMoveType == SuggestMoveType::PreferBombs)
    types = {MatchType::DiscoBall, MatchType::Bomb, MatchType::Rocket, MatchType::SeekingMissle};
  types.insert(types.end(), {MatchType::DiscoBall, MatchType::CompleatingGoals, MatchType::SeekingMissle,
                             MatchType::Rocket, MatchType::Bomb});
  return types;
}

PotentialMatch SelectPotentialMatch(Match3Game& game) {
  PotentialMatches& moves = game.board.potentialMatches;
  for (MatchType type : MatchTypesToFind(game.level.suggestMoveType)) {
    std::vector<PotentialMatch> list;
    for (const auto* move : type == MatchType::CompleatingGoals ? moves.FilterForTypeCompleatingGoals(game)
                                                                : moves.FilterForType(type))
      list.push_back({.actionScore = move->GetActionScore(game), .potentialMatch = move});
    if (!list.empty()) return BestByActionScore(list);
  }
  if (moves.MatchesCount() == 0) return {};
  const int any = game.board.otherRandomProvider.Range(0, moves.MatchesCount());
  const auto* move = moves.matchesList()[static_cast<size_t>(any)];
  return {.actionScore = move->GetActionScore(game), .potentialMatch = move};
}

}  // namespace

bool Match3Game::IsBetter(const PotentialMatch& a, const PotentialMatch& b) const {
  if (stage.MovesRemaining() >= 2) {  // the powerup can still be used
    const int worthOfA = a.ScoreWithPowerupScore(3, 2), worthOfB = b.ScoreWithPowerupScore(3, 2);
    if (worthOfA != worthOfB) return worthOfB > worthOfA;
  }
  const bool areBothCreating = a.actionScore.powerupsCreated > 0 && b.actionScore.powerupsCreated > 0;
  if (areBothCreating && a.actionScore.goalsCount == b.actionScore.goalsCount &&
      a.actionScore.obstaclesDestroyed == b.actionScore.obstaclesDestroyed)
    return b.powerupCreatedScore.ByWeight() > a.powerupCreatedScore.ByWeight();
  return b.actionScore.ByWeight() > a.actionScore.ByWeight();
}

Match3Game::PotentialMatch Match3Game::GetBestPotentialMatch(const std::vector<PotentialMatch>& list) const {
  auto best = std::ranges::max_element(
      list, [this](const PotentialMatch& a, const PotentialMatch& b) { return IsBetter(a, b); });
  return best == list.end() ? PotentialMatch{} : *best;
}

const std::vector<Match3Game::PotentialMatch>& Match3Game::FillPotentialMatchesWithScore(
    bool addPowerupCombines, bool addPowerupActivations, bool onlyBestPowerups) {
  goals.FillSlotData(*this);
  potentialMatchesList_.clear();
  if (addPowerupCombines) AddPowerupCombines(*this, potentialMatchesList_);
  if (addPowerupActivations) AddPowerupActivations(*this, potentialMatchesList_);
  if (onlyBestPowerups && !potentialMatchesList_.empty())
    potentialMatchesList_ = {GetBestPotentialMatch(potentialMatchesList_)};
  AddPotentialMatches(*this, CreatedPowerup::LastGain, potentialMatchesList_);
  return potentialMatchesList_;
}

// Prefers a plain match that collects something over all moves that create or use powerups.
Match3Game::PotentialMatch Match3Game::GetMatchingPotentialMatchAction() {
  goals.FillSlotData(*this);
  potentialMatchesList_.clear();
  AddPotentialMatches(*this, CreatedPowerup::BestOfEach, potentialMatchesList_);
  auto plain = std::ranges::find_if(potentialMatchesList_, [](const PotentialMatch& move) {
    return move.actionScore.goalsCount > 0 && move.actionScore.powerupsCreated == 0;
  });
  if (plain != potentialMatchesList_.end()) return *plain;
  AddPowerupCombines(*this, potentialMatchesList_);
  AddPowerupActivations(*this, potentialMatchesList_);
  return BestByActionScore(potentialMatchesList_);
}

Match3Game::PotentialMatch Match3Game::MoveForHint() {
  switch (level.suggestMoveType) {
    case SuggestMoveType::Normal:
      return GetBestPotentialMatch(FillPotentialMatchesWithScore(true, true, false));
    case SuggestMoveType::MatchesWithoutPowerupCreate:
      return GetMatchingPotentialMatchAction();

    case SuggestMoveType::GoodOnFirstAndLast2: {
      int remaining = 0;
      for (const CollectItemsGoal& goal : goals.goals) {
        if (goal.config.chipType != ChipType::FallingGingerbreadMan)
          remaining += std::max(0, goal.RemainingCount());
      }
      if (board.userMovesCount == 1 || remaining < 3 || stage.MovesRemaining() < 3)
        return GetBestPotentialMatch(FillPotentialMatchesWithScore(true, true, false));
      const auto& list = FillPotentialMatchesWithScore(true, true, true);
      if (list.empty()) return {};
      return list[static_cast<size_t>(board.otherRandomProvider.Range(0, static_cast<int>(list.size())))];
    }

    default:
      goals.FillSlotData(*this);
      potentialMatchesList_.clear();
      for (const PotentialMatch& move :
           {SelectPowerupCombine(*this), SelectPowerupActivation(*this), SelectPotentialMatch(*this)}) {
        if (move.isActive()) potentialMatchesList_.push_back(move);
      }
      return GetBestPotentialMatch(potentialMatchesList_);
  }
}

// Called in each step on a board at rest, so the expensive checks come last.
void Match3Game::TryShowHint() {
  if (showMatchAction->isAlive || isInputActive || board.isGameEnded || board.isPowerupSelectionActive ||
      board.actionManager.ActionCount() > 0 || isUserInteractionSuspended() || !HasMove())
    return;
  const auto times = tuning.showPotentialMatchesSettings.GetPotentialTimes(
      level.suggestMoveSetting, !board.powerupCombines.combines.empty(), board.userMovesCount);
  if (board.currentTime - board.lastTimeWhenUserMadeMove <= times.idleTimeBeforeShowMatch) return;
  float lastMoveTime = 0;
  for (const Slot* slot : board.sortedSlotsUpdateList)
    lastMoveTime = std::max(lastMoveTime, slot->lastMoveTime());
  if (board.currentTime - lastMoveTime <= times.boardIdleTimeBeforeShowMatch) return;

  const PotentialMatch move = MoveForHint();
  if (!move.isActive()) return;
  showMatchAction->Init({.move = move,
                         .userMoveWhenShow = board.userMovesCount,
                         .movesCountWhenConveyorTookAction = board.moveCountWhenConveyorTookAction});
  board.nonChangeStateActionMenager.AddAction(*showMatchAction);
}

}  // namespace QvMatch3
