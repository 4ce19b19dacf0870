// A level with its board alone, for whoever makes levels, rules or pictures: ./play --level bone. It
// starts again when it is won or lost. What a person did can be kept, and played again.
#pragma once

#include <memory>

#include "game/core/InputHandler.h"
#include "game/match3/play/RecordedStage.h"
#include "game/match3/screens/GoalsPanel.h"
#include "game/match3/screens/ShownBoard.h"
#include "game/match3/screens/ShuffleContainer.h"

namespace QvMatch3 {

class LevelScene : public Component {
 public:
  struct Choice {
    std::string level;
    int randomSeed = 0;        // 0: another one each time
    bool playsItself = false;  // nobody has to touch it
    std::string record;        // the file that keeps the game once it is over
    std::string replay;        // such a file, to be played again
  };

  // Before the scene is loaded. False when it can't be played: the log says why.
  static bool Choose(const Choice& choice);

  Ref<ShownBoard> board;
  Ref<GoalsPanel> goalsPanel;
  Ref<ShuffleContainer> shuffleContainer;
  Ref<InputHandler> surface;  // over the play area
  Ref<Object> background;

  StagePlay& stage() const { return played_->stage(); }
  const GameRecord& record() const { return played_->record(); }

  void OnStarted() override { StartLevel(); }
  void OnFrame() override;
  void OnDestroyed() override { KeepRecord(); }
  void OnScreenChanged() override;

  FIELDS(board, goalsPanel, shuffleContainer, surface, background)

 private:
  std::unique_ptr<RecordedStage> played_;
  float sinceEnd_ = 0;

  void StartLevel();
  static std::optional<GameRecord> MakeRecord();
  void KeepRecord() const;
  void Hear(const ScreenNews& news);
};

}  // namespace QvMatch3
