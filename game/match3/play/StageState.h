// A stage in play: its boards in order, and their results taken together. The boards share one budget of
// moves, and only this record knows how many are left.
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
  int movesCount = 0;  // allowed by the board's level
  std::optional<GameCompleteParams> completeParams;
  bool isDone = false;  // won, lost or left
  Vector3 offset{0};    // from the first board, in the world
};

struct StageState {
  std::vector<GameProgress> gameProgressList;
  MultiLevelGoals goals;
  int currentGameProgressIndex = 0;
  bool isGivenUp = false;  // the rules ended it: a board had no possible move, whatever its colours

  int movesCelebrated = 0;  // moves left after the win that have become powerups so far

  // Used so far.
  int hammersUsed = 0;
  int powerHammersUsed = 0;

  // Sums over all boards.
  int userMovesCount() const;
  int additionalMoves() const;
  int userScore() const;

  int MovesRemaining() const;  // may fall below 0

  // A move was made on any of its boards, or a hammer has hit one.
  bool wasPlayed() const { return userMovesCount() + hammersUsed + powerHammersUsed > 0; }
  bool costsLife() const { return wasPlayed() && !isGivenUp; }  // if it is lost

  GameProgress* currentGameProgress();  // null before the first board and after the last
  GameProgress* GameProgressForGame(const Match3Game* game);
};

}  // namespace QvMatch3
