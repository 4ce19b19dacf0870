// The player's progress in the stages: the document "st.bytes".
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

// Boosters that a stage can forbid. QvMatch3::BoosterType has other numbers; BoosterConfig converts.
enum class BoosterType : int32_t { BombBooster, VericalRocketBooster, DiscoBooster, Last = DiscoBooster };

struct Match3Stages final {
  // Created when the stage is first looked up.
  struct Stage final {
    Text stageName;          // the name of the stage's level at that time
    int32_t stageIndex = 0;  // the key of the record
    bool isPassed = false;
    List<BoosterType> forbittenBoosters;
    bool isIntroMessageShown = false;
    int32_t timesPlayed = 0;  // doesn't count games left before the first move

    FIELD_NUMBERS((1, stageName), (2, stageIndex), (3, isPassed), (4, forbittenBoosters),
                  (5, isIntroMessageShown), (6, timesPlayed))
  };

  int32_t passedStages = 0;  // the index of the current stage
  List<Stage> stages;

  FIELD_NUMBERS((1, passedStages), (2, stages))
};

}  // namespace ProtoModels
