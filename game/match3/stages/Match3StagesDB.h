// The stages of the game in their order, and how far the player is.
//
// A stage is one level, or a few that are played one after the other. What the player has done there belongs
// to the stage's place in the list, so a released list only grows at its end. The progress is saved after
// every change.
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
    std::optional<std::string> levelDBName;  // none or empty for the default database
    std::optional<std::string> levelName;

    FIELDS(levelDBName, levelName)

    LevelDB* levelDB() const;
    LevelDefinition* level() const;  // none when there is no such level

    bool operator==(const LevelReference&) const = default;
  };

  struct Alternative {
    LevelReference levelReference;

    FIELDS(levelReference)
  };

  // Listens to the game that it is played in, and keeps the record.
  class Stage : public Match3GameListener {
   public:
    enum class Difficulty : int32_t { Normal, Hard, Nightmare };

    Difficulty difficulty_ = Difficulty::Normal;
    LevelReference levelReference;
    std::vector<LevelReference> multiLevelReference;  // the boards of a stage that has several
    std::optional<int32_t> coinsCount;                // won with the stage; none: as many as with any other
    std::vector<BoosterType> forbittenBoosters;

    bool hideUIElements = false;  // of the home screen
    bool showStarDialog = false;
    std::vector<std::string> startMessages;  // spoken on the home screen, once
    std::vector<std::string> startPictures;  // what they speak of: sprites that lie on each other
    std::vector<Alternative> alternatives;
    std::string backdrop;  // a sprite: the landscape behind the boards. Without one, that of the stage before

    int index = 0;  // in the list
    Match3StagesDB* stages = nullptr;

    FIELDS(difficulty_, levelReference, multiLevelReference, coinsCount, forbittenBoosters, hideUIElements,
           showStarDialog, startMessages, startPictures, alternatives, backdrop)

    std::vector<LevelReference> allLevelReferences() const;
    Difficulty difficulty() const { return difficulty_; }
    bool shouldUseStarDialog() const;
    bool canPlaceBoosters() const;  // one of its boards takes what was chosen or given before
    std::vector<BoosterConfig> OfferedBoosters() const;
    int coinsOfWin() const { return coinsCount.value_or(stages->coinsOfWin); }

    // What the player has done here. The first question about a stage makes and saves its record.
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
  std::string endMessage;  // spoken on the home screen, once, when all stages are passed
  std::vector<std::string> endPictures;

  FIELDS(defaultBoosters, coinsOfWin, limit, stages, endMessage, endPictures)

  // The list that is in force now; an experiment may choose another one.
  static Match3StagesDB* instance();
  static void LetChoose(AssetChoice choice);

  void UpdateData();  // numbers the stages and reads the progress

  Stage& currentStage();  // the last one when all are passed
  int passedStages() const { return model_->passedStages; }
  bool areAllPassed() const { return passedStages() >= static_cast<int>(stages.size()); }
  void SetPassedStages(int count);

  // How many stages before the current one went well: back to the first that took several tries, at most 4,
  // and none before the given index. None once the current one has been tried.
  int PassedStagesInRow(int maxStage);

  Stage* GetStageForLevelName(const std::optional<std::string>& levelDBName,
                              const std::optional<std::string>& levelName);
  Progress::Stage& GetModelForStage(const Stage& stage);

  bool SaveModel();
  void ReloadModel();
  void ResetAll();

  // The progress that cloud data holds; a copy of the player's own when it holds none.
  std::shared_ptr<Progress> ModelFromData(const ProtoModels::CloudSyncData* data) const;

  void OnDestroyed() override;

 private:
  std::shared_ptr<Progress> model_ = std::make_shared<Progress>();

  int CurrentIndex() const;
};

}  // namespace QvMatch3
