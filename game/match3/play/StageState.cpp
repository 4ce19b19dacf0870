#include "game/match3/play/StageState.h"

#include <algorithm>

#include "game/match3/board/Match3Board.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {
namespace {

template <class Count>
int Sum(const StageState& stage, Count count) {
  int sum = 0;
  for (auto& progress : stage.gameProgressList) sum += count(progress.game->board);
  return sum;
}

}  // namespace

int StageState::userMovesCount() const {
  return Sum(*this, [](const Match3Board& board) { return board.userMovesCount; });
}

int StageState::additionalMoves() const {
  return Sum(*this, [](const Match3Board& board) { return board.totalAdditionalMoves(); });
}

int StageState::userScore() const {
  return Sum(*this, [](const Match3Board& board) { return board.userScore; });
}

int StageState::MovesRemaining() const {
  int allowed = 0;
  for (auto& progress : gameProgressList) allowed += progress.movesCount;
  return allowed + additionalMoves() - userMovesCount();
}

GameProgress* StageState::currentGameProgress() {
  auto index = static_cast<size_t>(currentGameProgressIndex);  // a negative index becomes far too large
  return index < gameProgressList.size() ? &gameProgressList[index] : nullptr;
}

GameProgress* StageState::GameProgressForGame(const Match3Game* game) {
  auto found = std::ranges::find(gameProgressList, game, &GameProgress::game);
  return found == gameProgressList.end() ? nullptr : &*found;
}

}  // namespace QvMatch3
