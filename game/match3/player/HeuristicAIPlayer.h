// The automatic player: looks one move ahead and plays what helps the goals most. A simpler player
// notices only a few of the moves, and takes the best of those.
#pragma once

namespace QvMatch3 {

class Match3Game;

class HeuristicAIPlayer {
 public:
  explicit HeuristicAIPlayer(Match3Game& game) : game_(game) {}

  void FindBestMove();  // and plays it

 private:
  Match3Game& game_;
};

}  // namespace QvMatch3
