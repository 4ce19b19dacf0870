// Plays a stage from its first board to its last. All boards are built at the start, and share moves and
// goals. When a board is won, the next one follows.
//
//   StagePlay stage(tuning, levels, params);
//   while (!stage.outcome()) stage.OnFrame(1 / 60.0f);
//
// On a screen, a board has to slide in first: with startsWhenAsked, each board waits for a
// StartBoard request.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "game/match3/play/GameFrame.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/play/StageState.h"

namespace QvMatch3 {

class StagePlay {
 public:
  StageState state;

  // The tuning must live as long as the stage. The levels are copied and adapted to play in a stage.
  StagePlay(const Match3Settings& tuning, const std::vector<LevelDefinition>& levels,
            const Match3GameParams& params);
  StagePlay(const StagePlay&) = delete;

  Match3Game& game() { return *games_[current_]; }  // the board in play, or the last one at the end
  const std::vector<std::unique_ptr<Match3Game>>& games() const { return games_; }

  void Handle(const PanelRequest& request);  // takes effect within the call
  void OnFrame(float frameTime, const Fingers& fingers = {});
  void OnFrame(const GameFrame& frame);

  // Empty while the stage is in play. After OutOfMoves it may go on, since the player can buy moves.
  std::optional<GameEndNews::Outcome> outcome() const { return outcome_; }

 private:
  Match3GameParams params_;
  std::vector<LevelDefinition> levels_;
  std::vector<std::unique_ptr<Match3Game>> games_;
  size_t current_ = 0;
  bool areBoostersPlaced_ = false;
  std::optional<GameEndNews::Outcome> outcome_;

  void StartBoard();
  void End(GameEndNews::Outcome outcome);
};

}  // namespace QvMatch3
