// A stage in play: its boards in their order, and what they have come to together. The boards share one
// budget of moves, and this alone knows how much of it is left.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/Maths.h"
#include "game/Engine.h"
#include "game/match3/play/Match3GameListener.h"
#include "game/match3/play/MultiLevelGoals.h"

namespace QvMatch3 {

class Match3Board;

struct GameProgress {
  Match3Game* game = nullptr;
  int movesCount = 0;  // that the board's level allows
  std::optional<GameCompleteParams> completeParams;
  bool isDone = false;  // won, lost or left
  Vector3 offset{0};    // from the controller's object
};

struct StageState {
  std::vector<GameProgress> gameProgressList;
  MultiLevelGoals goals;
  int currentGameProgressIndex = 0;
  bool isGivenUp = false;  // by the rules: no move was left on a board, whatever its colours

  int movesCelebrated = 0;  // of those left after the win: they have become powerups

  // Placed so far.
  int hammersUsed = 0;
  int powerHammersUsed = 0;

  // Sums over all boards.
  int userMovesCount() const;
  int additionalMoves() const;
  int userScore() const;

  int MovesRemaining() const;  // may fall below 0

  // A move was made on any of its boards, or a hammer has hit one.
  bool wasPlayed() const { return userMovesCount() + hammersUsed + powerHammersUsed > 0; }
  bool costsLife() const { return wasPlayed() && !isGivenUp; }  // when it is lost

  GameProgress* currentGameProgress();  // none before the first board and behind the last
  GameProgress* GameProgressForGame(const Match3Game* game);
};

}  // namespace QvMatch3
