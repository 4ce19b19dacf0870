#include "game/match3/actions/ShowTutorialMaskAction.h"

#include "game/match3/actions/ShowPotentialMatchAction.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/Chip.h"

namespace QvMatch3 {

ShowTutorialMaskAction::ShowTutorialMaskAction(Match3Game& game, const Params& params)
    : SteppedAction(game),
      params(params),
      hint_(*game.board.arena.NewUntilRest<ShowPotentialMatchAction>(game)) {}

std::vector<IntVector2> ShowTutorialMaskAction::cells() const {
  if (!isAskedFor_) return {};
  std::vector<IntVector2> cells = params.match->matchingSlots;
  AddOnce(cells, params.match->exchangeSlot);
  AddOnce(cells, params.match->slotToSwipe);
  return cells;
}

Steps ShowTutorialMaskAction::Run() {
  const LevelDefinition::TutorialMatch& match = *params.match;
  game.Tell({ScreenNews::TutorialShown});

  Lock& swapLock = lockContainer.NewLock();
  swapLock.isSlotMatchingSuspended = true;
  for (Slot* slot : board.sortedSlotsUpdateList) {
    if (!match.Contains(slot->position)) swapLock.LockSlot(slot);
  }
  Lock& touchLock = lockContainer.NewLock();
  touchLock.isSlotTouchingSuspended = true;
  Lock& swipeLock = lockContainer.NewLock();
  swipeLock.isSlotSwipeSuspended = true;
  for (IntVector2 cell : match.matchingSlots) {
    if (cell != match.slotToSwipe) swipeLock.LockSlot(game.GetSlot(cell));
  }
  Slot* from = game.GetSlot(match.slotToSwipe);
  Slot* to = game.GetSlot(match.exchangeSlot);
  if (from) AllowOnlyTheMove(from, to, touchLock, swipeLock);

  hint_.Init({.stayInfiniteTime = true, .tutorialMatch = &match, .dontStopWhenInvalid = true});
  board.actionManager.AddAction(hint_);  // so that the board counts as unsettled, and is not shuffled

  // The mask is hidden while the preview of the move runs, so that the preview can be seen. If no move comes
  // of it, the mask returns.
  const int movesBefore = board.userMovesCount;
  while (board.userMovesCount <= movesBefore && !board.isGameEnded) {
    AskForMove(!from || !to || !from->isDestroySuspended() || !to->isDestroySuspended());
    co_await NextFrame{};
  }
  AskForMove(false);

  if (from) from->RemoveSetLock(&fromLock_);
  if (to) to->RemoveSetLock(&toLock_);
  lockContainer.UnlockAll();
  if (params.onMiddle) params.onMiddle();
  hint_.Stop();

  isBoardSettled = false;  // the value is from before the move
  while (!isBoardSettled) co_await NextFrame{};
  if (params.onEnd) params.onEnd();
}

void ShowTutorialMaskAction::AskForMove(bool isAskedFor) {
  if (std::exchange(isAskedFor_, isAskedFor) == isAskedFor) return;
  game.Tell({isAskedFor ? ScreenNews::TutorialShown : ScreenNews::TutorialHidden});
}

void ShowTutorialMaskAction::AllowOnlyTheMove(Slot* from, Slot* to, Lock& touchLock, Lock& swipeLock) {
  if (!to || to == from) return swipeLock.LockSlot(from);  // it can only be tapped
  fromLock_ = {{to}, true};
  from->AddSetLock(&fromLock_);
  touchLock.LockSlots({from, to});
  const bool areBothPowerups = from->chip() && to->chip() && from->chip()->canBeTappedToActivate() &&
                               to->chip()->canBeTappedToActivate();
  if (areBothPowerups) return swipeLock.LockSlot(to);  // the moved piece decides where the effect starts
  toLock_ = {{from}, true};
  to->AddSetLock(&toLock_);
}

}  // namespace QvMatch3
