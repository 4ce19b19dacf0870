// Plays a single level without the rest of the game: ./play --level bone. It is for people who make levels,
// rules or pictures. The level starts again when it is won or lost. A game can be recorded and replayed.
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
    bool playsItself = false;  // the automatic player plays
    std::string record;        // the file in which the game is recorded
    std::string replay;        // a recorded file that is to be replayed
  };

  // Call it before the scene is loaded. Returns false if the level can't be played; the log says why.
  static bool Choose(const Choice& choice);

  Ref<ShownBoard> board;
  Ref<GoalsPanel> goalsPanel;
  Ref<ShuffleContainer> shuffleContainer;
  Ref<InputHandler> surface;  // covers the play area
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
