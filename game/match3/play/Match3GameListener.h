// The interface for objects that need to know when a stage starts and how it ends: home screens, the list of
// stages, the level editor.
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
  Match3Game* game = nullptr;  // of the board that ended the stage; may be null
};

class Match3GameListener {
 public:
  virtual ~Match3GameListener() = default;

  // Each is called once for a stage: OnGameComplete when all boards are won or one is lost or left,
  // OnGameStarted when the first board starts.
  virtual void OnGameComplete(const GameCompleteParams& params) = 0;
  virtual void OnGameStarted(const GameStartedParams& params) = 0;
};

}  // namespace QvMatch3
