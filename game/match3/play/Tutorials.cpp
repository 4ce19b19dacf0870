// Tutorials for the first moves of a level, the boosters that are placed at the start, and hammers.
#include "game/match3/actions/HammerHitAction.h"
#include "game/match3/actions/PlacePowerupAction.h"
#include "game/match3/actions/ShowPotentialMatchAction.h"
#include "game/match3/actions/ShowTutorialMaskAction.h"
#include "game/match3/play/StageState.h"

namespace QvMatch3 {

// Each tutorial is shown once, when the board is at rest: the first before the player's first move,
// the second before the second, and so on. Between them, the player can't move. Boosters are placed
// after the last one.
void Match3Game::UpdateTutorialMatches(bool isBoardSettled) {
  if (tutorialAction) tutorialAction->isBoardSettled = isBoardSettled;
  if (isUserInteractionSuspended() || !isBoardSettled || tutorialAction) return;
  TryStartTutorial();
  PutBoostersAfterTutorials();
}

void Match3Game::TryStartTutorial() {
  if (initParams.isAIPlayer) return;  // it chooses its own moves
  const auto index = static_cast<size_t>(board.userMovesCount);
  startedTutorials_.resize(level.tutorialMatches.size());
  if (index >= startedTutorials_.size() || startedTutorials_[index]) return;
  startedTutorials_[index] = true;
  const LevelDefinition::TutorialMatch& match = level.tutorialMatches[index];
  if (!match.isEnabled) return;

  tutorialAction = &Make<ShowTutorialMaskAction>(
      {.match = &match,
       .onMiddle = [this] { board.isTutorialBetweenMoves = HasTutorialAhead(); },
       .onEnd = [this] { OnTutorialEnd(); }});
  board.nonChangeStateActionMenager.AddAction(*tutorialAction);
}

void Match3Game::OnTutorialEnd() {
  board.isTutorialBetweenMoves = false;
  tutorialAction = nullptr;
  PutBoostersAfterTutorials();
}

// A tutorial whose move has passed is skipped: the player may make two moves before the board comes to rest.
bool Match3Game::HasTutorialAhead() const {
  if (initParams.isAIPlayer) return false;
  for (auto i = static_cast<size_t>(board.userMovesCount); i < level.tutorialMatches.size(); ++i) {
    const bool isDone = i < startedTutorials_.size() && startedTutorials_[i];
    if (level.tutorialMatches[i].isEnabled && !isDone) return true;
  }
  return false;
}

void Match3Game::PutBoostersAfterTutorials() {
  if (hasPutBoosters_ || tutorialAction || HasTutorialAhead()) return;
  hasPutBoosters_ = true;
  PutBoosters(startGameArguments_);
}

void Match3Game::PutBoosters(const StartGameArguments& arguments) {
  const std::vector<ChipType>& boosters = initParams.activeBoosters;
  if (!arguments.putBoosters || boosters.empty()) return HighlightAllGoals();

  float delay = 0;
  if (initParams.giftBoosterLevel > 0) {
    Tell({.kind = ScreenNews::GiftBoostersShown, .count = initParams.giftBoosterLevel});
    delay = tuning.boardAnimationSettings.giftBoosterDelay;
  }
  for (const ChipType& booster : boosters) {
    PlacePowerupAction::Params placement{
        .powerup = booster, .initialDelay = delay, .internalAnimation = true};
    if (&booster == &boosters.back()) placement.onComplete = [this] { HighlightAllGoals(); };
    Start<PlacePowerupAction>(placement);
    Tell({.kind = ScreenNews::BoosterPlaced, .chipType = booster});
    delay += tuning.placePowerupActionSettings.delayBetweenPowerups;
  }
}

// Hammers.

void Match3Game::SetPowerupSelectionActive(bool isActive) {
  board.isPowerupSelectionActive = isActive;
  if (isActive) showMatchAction->Stop();
}

bool Match3Game::CanHammer(bool isPowerHammer, const Slot& target) const {
  return !goals.isAllGoalsComplete() && (isPowerHammer || target.canBeHammered());
}

void Match3Game::PlaceHammer(bool isPowerHammer, Slot& target) {
  Start<HammerHitAction>({.targetSlot = &target, .isPowerHammer = isPowerHammer});
  ++(isPowerHammer ? stage.powerHammersUsed : stage.hammersUsed);
}

void Match3Game::KeepHammer(bool isPowerHammer) {
  --(isPowerHammer ? stage.powerHammersUsed : stage.hammersUsed);
  Tell({isPowerHammer ? ScreenNews::PowerHammerKept : ScreenNews::HammerKept});
}

}  // namespace QvMatch3
