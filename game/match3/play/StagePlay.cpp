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
  game().StartGame({.putBoosters = !game().level.isPowerupPlacementSuspended});
}

void StagePlay::OnFrame(const GameFrame& frame) {
  for (const PanelRequest& request : frame.requests) request.ApplyTo(game());
  OnFrame(frame.time, frame.fingers);
}

void StagePlay::OnFrame(float frameTime, const Fingers& fingers) {
  if (!game().board.isGameEnded) outcome_.reset();  // it goes on with moves that were added
  game().OnFrame(frameTime, fingers);
  for (const GameNews& news : game().news) {
    auto* end = std::get_if<GameEndNews>(&news);
    if (!end) continue;
    GameProgress& progress = state.gameProgressList[current_];
    progress.completeParams = {
        .isWin = end->outcome == GameEndNews::Won, .stageState = &state, .game = &game()};
    progress.isDone = end->outcome != GameEndNews::OutOfMoves;
    if (end->outcome != GameEndNews::Won || current_ + 1 == games_.size()) {
      outcome_ = end->outcome;
      return;
    }
    game().SuspendGame();
    state.currentGameProgressIndex = static_cast<int>(++current_);
    game().StartGame({.putBoosters = false});
    return;
  }
}

}  // namespace QvMatch3
