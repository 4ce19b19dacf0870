// The stages of the game in their order, and how far the player is.
//
// A stage is one level, or a few that are played one after the other. The progress belongs to the stage's
// index in the list, so a released list may only grow at its end. It is saved after every change.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Assets.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/play/Match3GameListener.h"
#include "game/match3/stages/BoosterConfig.h"
#include "game/match3/tuning/ChosenAsset.h"
#include "game/models/CloudSyncData.h"
#include "game/models/Match3Stages.h"

namespace QvMatch3 {

class Match3StagesDB : public Asset {
 public:
  using Progress = ProtoModels::Match3Stages;

  static constexpr const char* Filename = "st.bytes";

  struct LevelReference {
    std::optional<std::string> levelDBName;  // missing or empty: the default database
    std::optional<std::string> levelName;

    FIELDS(levelDBName, levelName)

    LevelDB* levelDB() const;
    LevelDefinition* level() const;  // null if there is no such level

    bool operator==(const LevelReference&) const = default;
  };

  struct Alternative {
    LevelReference levelReference;

    FIELDS(levelReference)
  };

  // A stage listens to the game in which it is played, and keeps the player's record.
  class Stage : public Match3GameListener {
   public:
    enum class Difficulty : int32_t { Normal, Hard, Nightmare };

    Difficulty difficulty_ = Difficulty::Normal;
    LevelReference levelReference;
    std::vector<LevelReference> multiLevelReference;  // the boards of a stage that has several
    std::optional<int32_t> coinsCount;                // won with the stage; if missing, coinsOfWin
    std::vector<BoosterType> forbittenBoosters;

    bool hideUIElements = false;  // parts of the home screen
    bool showStarDialog = false;
    std::vector<std::string> startMessages;  // shown on the home screen, once
    std::vector<std::string> startPictures;  // shown with them: sprites, one over the other
    std::vector<Alternative> alternatives;
    std::string backdrop;  // sprite of the landscape behind the boards; empty: that of the stage before

    int index = 0;  // in the list
    Match3StagesDB* stages = nullptr;

    FIELDS(difficulty_, levelReference, multiLevelReference, coinsCount, forbittenBoosters, hideUIElements,
           showStarDialog, startMessages, startPictures, alternatives, backdrop)

    std::vector<LevelReference> allLevelReferences() const;
    Difficulty difficulty() const { return difficulty_; }
    bool shouldUseStarDialog() const;
    bool canPlaceBoosters() const;  // whether one of its boards takes boosters
    std::vector<BoosterConfig> OfferedBoosters() const;
    int coinsOfWin() const { return coinsCount.value_or(stages->coinsOfWin); }

    // The player's record of this stage. It is created and saved when it is first asked for.
    Progress::Stage& model() const { return stages->GetModelForStage(*this); }
    int timesPlayed() const { return model().timesPlayed; }
    bool isPassed() const { return model().isPassed; }
    bool isIntroMessageShown() const { return model().isIntroMessageShown; }
    void SetIntroMessageShown(bool shown);

    void OnGameComplete(const GameCompleteParams& params) override;
    void OnGameStarted(const GameStartedParams& params) override;
  };

  std::vector<BoosterConfig> defaultBoosters;  // offered before every stage that places them
  int32_t coinsOfWin = 0;
  int32_t limit = 0;
  std::vector<Stage> stages;
  std::string endMessage;  // shown on the home screen, once, when all stages are passed
  std::vector<std::string> endPictures;

  FIELDS(defaultBoosters, coinsOfWin, limit, stages, endMessage, endPictures)

  // The list that is in use now; an experiment may choose another one.
  static Match3StagesDB* instance();
  static void LetChoose(AssetChoice choice);

  void UpdateData();  // numbers the stages and reads the progress

  Stage& currentStage();  // the last one when all are passed
  int passedStages() const { return model_->passedStages; }
  bool areAllPassed() const { return passedStages() >= static_cast<int>(stages.size()); }
  void SetPassedStages(int count);

  // Counts back from the stage before the current one, and stops after a stage that took several tries, after
  // 4 stages, or at index maxStage. Returns 0 if the current stage has been tried.
  int PassedStagesInRow(int maxStage);

  Stage* GetStageForLevelName(const std::optional<std::string>& levelDBName,
                              const std::optional<std::string>& levelName);
  Progress::Stage& GetModelForStage(const Stage& stage);

  bool SaveModel();
  void ReloadModel();
  void ResetAll();

  // The progress in cloud data, or a copy of the player's own if there is none.
  std::shared_ptr<Progress> ModelFromData(const ProtoModels::CloudSyncData* data) const;

  void OnDestroyed() override;

 private:
  std::shared_ptr<Progress> model_ = std::make_shared<Progress>();

  int CurrentIndex() const;
};

}  // namespace QvMatch3
