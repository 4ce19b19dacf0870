#include "game/match3/play/StagePlay.h"

namespace QvMatch3 {

StagePlay::StagePlay(const Match3Settings& tuning, const std::vector<LevelDefinition>& levels,
                     const Match3GameParams& params)
    : params_(params) {
  for (const LevelDefinition& level : levels) {
    levels_.push_back(level.Clone());
    levels_.back().ExchangeBurriedElementsForSmallOnes();
  }
  for (const LevelDefinition& level : levels_) {
    games_.push_back(std::make_unique<Match3Game>(tuning, level, params_, state));
    state.gameProgressList.push_back({.game = games_.back().get(), .movesCount = level.goals.movesCount});
    state.goals.Add(games_.back()->goals);
  }
  if (!params_.startsWhenAsked) StartBoard();
}

// The boosters are placed on the first board that allows them.
void StagePlay::StartBoard() {
  if (game().gameStarted) return;
  const bool putBoosters = !areBoostersPlaced_ && !game().level.isPowerupPlacementSuspended;
  areBoostersPlaced_ |= putBoosters;
  game().StartGame({.putBoosters = putBoosters});
}

void StagePlay::Handle(const PanelRequest& request) {
  using Kind = PanelRequest::Kind;
  const bool isOver = state.gameProgressList[current_].isDone;
  switch (request.kind) {
    case Kind::Hammer:
    case Kind::PowerHammer:
      if (Slot* slot = game().GetSlot(request.cell))
        game().PlaceHammer(request.kind == Kind::PowerHammer, *slot);
      return;
    case Kind::AimPowerup:
    case Kind::StopAiming:
      return game().SetPowerupSelectionActive(request.kind == Kind::AimPowerup);
    case Kind::Continue:
      if (!isOver) game().ContinueGameAfterOffer(request.offer);
      return;
    case Kind::AddMoves:
      if (!isOver) game().AddMoves(request.offer.movesCount);
      return;
    case Kind::StartBoard:
      return StartBoard();
    case Kind::Suspend:
      return game().SuspendGame();
    case Kind::Resume:
      return game().ResumeGame();
    case Kind::Leave:
      if (isOver) return;
      game().QuitGame();
      return End(GameEndNews::Left);
    case Kind::WinAnimation:
      return game().StartWinAnimation(request.coins);
    case Kind::TapDuringWinAnimation:
      return game().TapDuringWinAnimation();
    case Kind::WellDoneShown:
      game().isWellDoneShown = true;
      return;
    case Kind::WellDoneShownDone:
      game().isWellDoneShownDone = true;
      return;
    case Kind::TakeAsWon:
    case Kind::StopTakingAsWon:
      game().isTakenAsWon = request.kind == Kind::TakeAsWon;
      return;
  }
}

void StagePlay::OnFrame(const GameFrame& frame) {
  for (const PanelRequest& request : frame.requests) Handle(request);
  OnFrame(frame.time, frame.fingers);
}

void StagePlay::OnFrame(float frameTime, const Fingers& fingers) {
  if (!game().board.isGameEnded) outcome_.reset();  // moves were added
  game().OnFrame(frameTime, fingers);
  for (const GameNews& news : game().news) {
    if (auto* end = std::get_if<GameEndNews>(&news)) return End(end->outcome);
  }
}

void StagePlay::End(GameEndNews::Outcome outcome) {
  GameProgress& progress = state.gameProgressList[current_];
  progress.completeParams = {.isWin = outcome == GameEndNews::Won, .stageState = &state, .game = &game()};
  progress.isDone = outcome != GameEndNews::OutOfMoves;
  state.isGivenUp = outcome == GameEndNews::NoMovePossible;
  game().SetPowerupSelectionActive(false);  // it is too late to aim
  if (progress.isDone) game().SuspendGame();
  if (outcome != GameEndNews::Won || current_ + 1 == games_.size()) {
    outcome_ = outcome;
    return;
  }
  state.currentGameProgressIndex = static_cast<int>(++current_);
  if (!params_.startsWhenAsked) StartBoard();
}

}  // namespace QvMatch3
