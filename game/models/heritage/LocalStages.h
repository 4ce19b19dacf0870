// Stages that players made and kept on their device, with the best result.
#pragma once

#include "game/models/Record.h"
#include "game/models/heritage/Challenge.h"
#include "game/models/heritage/RecMatch.h"

namespace ProtoModels::Snooker {

struct StageDefinition final {
  struct AIPlayerRef final {
    Text name = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, name))
  };

  struct GameParameters final {
    int32_t stageType = 0;
    int32_t energyRequired = 0;
    int32_t rewindCost = 0;
    int32_t playerStarsCount = 0;
    Nested<AIPlayerRef> aiPlayer;
    int32_t arenaIndex = 0;
    bool usePlayerExtendedPos = false;
    bool isElite = false;
    int32_t numShotsBeforeSuperelite = 0;
    bool isSuperElite = false;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, stageType), (2, energyRequired), (3, rewindCost), (4, playerStarsCount), (5, aiPlayer),
                  (6, arenaIndex), (7, usePlayerExtendedPos), (8, isElite), (9, numShotsBeforeSuperelite),
                  (10, isSuperElite))
  };

  Text name = "";
  Nested<GameParameters> gameParameters;
  int32_t creationVersion = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, name), (2, gameParameters), (3, creationVersion))
};

struct LocalStages final {
  struct LocalScore final {
    int32_t pottedBalls = 0;
    int32_t points = 0;
    float time = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, pottedBalls), (2, points), (3, time))
  };

  struct LocalStage final {
    Nested<Challenge> challenge;
    Nested<StageDefinition> stage;
    Nested<RecMatch> highestScoreRecording;
    bool isUploadedToServer = false;
    bool isValidated = false;
    Text stageId = "";
    int64_t stageCreationTimeTicks = 0;
    Text stageName = "";
    Text roomName = "";
    Nested<LocalScore> maxScore;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, challenge), (2, stage), (3, highestScoreRecording), (4, isUploadedToServer),
                  (5, isValidated), (6, stageId), (7, stageCreationTimeTicks), (8, stageName), (9, roomName),
                  (10, maxScore))
  };

  List<LocalStage> localStages = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, localStages))
};

}  // namespace ProtoModels::Snooker
