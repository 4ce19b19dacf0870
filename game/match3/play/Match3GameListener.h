// Who hears when a stage starts and how it ends: home screens, the stage list, whatever plays levels by
// itself.
#pragma once

namespace QvMatch3 {

class Match3Game;
struct StageState;

struct GameStartedParams {
  StageState* stageState = nullptr;
  Match3Game* game = nullptr;  // of the first board
};

struct GameCompleteParams {
  bool isWin = false;
  StageState* stageState = nullptr;
  Match3Game* game = nullptr;  // of the board that ended the stage; may be none
};

class Match3GameListener {
 public:
  virtual ~Match3GameListener() = default;

  // Each once for a stage: when all boards are won or one is lost or left, and when the first board starts.
  virtual void OnGameComplete(const GameCompleteParams& params) = 0;
  virtual void OnGameStarted(const GameStartedParams& params) = 0;
};

}  // namespace QvMatch3
