// How the stages were played by many people, with a record for each stage. It is for level designers; nothing
// in the game fills it.
#pragma once

#include <vector>

#include "engine/base/Assets.h"
#include "game/Engine.h"

namespace QvMatch3 {

class StagesAnalyticsDB : public Asset {
 public:
  struct StageData {
    struct MovesData {
      enum class PassedType : int32_t { Passed, NotPassed };

      PassedType passed = PassedType::Passed;
      int32_t moves = 0;
      int32_t games = 0;

      FIELDS(passed, moves, games)
    };

    struct PlayedData {
      int32_t timesPlayed = 0;
      int32_t games = 0;

      FIELDS(timesPlayed, games)
    };

    int32_t stageIndex = 0;
    std::vector<MovesData> moves;
    std::vector<PlayedData> playedData;
    int32_t usersStarted = 0;

    FIELDS(stageIndex, moves, playedData, usersStarted)
  };

  std::vector<StageData> stages;

  FIELDS(stages)

  StageData* GetStageData(int index) {  // may be null
    auto found = std::ranges::find(stages, index, &StageData::stageIndex);
    return found == stages.end() ? nullptr : &*found;
  }

  // The reference is valid until the next record is created.
  StageData& GetOrCreateStageData(int index) {
    StageData* found = GetStageData(index);
    return found ? *found : stages.emplace_back(StageData{.stageIndex = index});
  }
};

}  // namespace QvMatch3
