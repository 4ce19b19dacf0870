// A level with its board alone, for whoever makes levels, rules or pictures: ./play --level 05-buried. It
// starts again when it is won or lost. What a person did can be kept, and played again.
#pragma once

#include <memory>

#include "game/core/ComponentPool.h"
#include "game/core/InputHandler.h"
#include "game/match3/play/GameRecord.h"
#include "game/match3/rendering/BoardView.h"
#include "game/match3/rendering/Match3Particles.h"
#include "game/match3/rendering/PlayerInputFollower.h"
#include "game/match3/screens/DifficultyChanger.h"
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
  static void Choose(const Choice& choice);  // before the scene is loaded

  Ref<BoardView> board;
  Ref<Match3Particles> particles;
  Ref<PlayerInputFollower> follower;
  Ref<DifficultyChanger> difficultyChanger;
  Ref<ShuffleContainer> shuffleContainer;
  Ref<InputHandler> surface;  // over the play area
  Ref<Label> moves;
  ComponentPool goals;  // with an "Icon" and a "Count"

  StagePlay& stage() const { return *stage_; }
  const GameRecord& record() const { return *record_; }

  void OnStarted() override { StartLevel(); }
  void OnFrame() override;
  void OnDestroyed() override { KeepRecord(); }
  void OnScreenChanged() override;

  FIELDS(board, particles, follower, difficultyChanger, shuffleContainer, surface, moves, goals)

 private:
  std::optional<GameRecord> record_;
  std::unique_ptr<StagePlay> stage_;
  size_t nextFrame_ = 0;                  // of a game that is played again
  std::vector<Ref<Object>> goalObjects_;  // in the order of the board's goals
  std::vector<int> goalCounts_;
  int movesShown_ = 0;
  float sinceEnd_ = 0;

  bool isReplay() const { return nextFrame_ < record_->frames.size(); }

  void StartLevel();
  bool MakeRecord();
  void KeepRecord() const;
  void Hear(const GameNews& news);
  void ShowDifficulty(const LevelDefinition& level) const;
  void ShowCounters();
  std::optional<Vector3> PlaceOfTarget(const Shown& shown) const;
};

}  // namespace QvMatch3
