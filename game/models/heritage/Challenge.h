// A challenge level: rules, balls, opponents and objectives.
#pragma once

#include "game/models/Record.h"
#include "game/models/heritage/SnookerVectors.h"
#include "game/models/heritage/SpreadDefinition.h"

namespace ProtoModels::Snooker {

struct StageChallengeSetup final {
  struct PlayerSkillBonus final {
    int32_t property = 0;
    float addValue = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, property), (2, addValue))
  };

  Text name = "";
  int32_t type = 0;
  List<int32_t> classifiers = Empty;
  List<int32_t> okBallsToPotWithReds = Empty;
  int32_t allowedPocketType = 0;
  int32_t ballsPocketRestrictions = 0;
  bool countBalls = false;
  int32_t ballCount = 0;
  int32_t cashWon = 0;
  int32_t experience = 0;
  int32_t coinsWon = 0;
  int32_t energyDrinkWon = 0;
  int32_t needWinCount = 0;
  List<PlayerSkillBonus> skillBonuses = Empty;
  int32_t cardsWon = 0;
  int32_t boxesWon = 0;
  int32_t cuesWon = 0;
  Text cueName = "";
  int32_t lootboxType = 0;
  int32_t lootboxSubtype = 0;
  bool lockToCueType = false;
  int32_t lockCardType = 0;
  bool lockToCue = false;
  Text lockCueName = "";
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, name), (2, type), (3, classifiers), (4, okBallsToPotWithReds), (5, allowedPocketType),
                (6, ballsPocketRestrictions), (7, countBalls), (8, ballCount), (9, cashWon), (10, experience),
                (11, coinsWon), (12, energyDrinkWon), (13, needWinCount), (14, skillBonuses), (15, cardsWon),
                (16, boxesWon), (17, cuesWon), (18, cueName), (19, lootboxType), (20, lootboxSubtype),
                (21, lockToCueType), (22, lockCardType), (23, lockToCue), (24, lockCueName))
};

struct StageOpponent final {
  Text opponentName = "";
  int32_t ballSelectionType = 0;
  float pointsPercent = 0;
  float maxRedsPercent = 0;
  float colorsPreference = 0;
  float secondsPerShot = 0;
  int32_t straightPoolBalls = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, opponentName), (2, ballSelectionType), (3, pointsPercent), (4, maxRedsPercent),
                (5, colorsPreference), (6, secondsPerShot), (7, straightPoolBalls))
};

struct Challenge final {
  struct BallSetting final {
    Nested<InternalVector3> position;
    int32_t type = 0;
    bool isScaleSet = false;
    float scale = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, position), (2, type), (3, isScaleSet), (4, scale))
  };

  struct LevelItemDescription final {
    Text name = "";
    Nested<InternalVector3> position;
    Nested<InternalVector3> rotation;
    Nested<InternalVector3> scale;
    int32_t type = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, name), (2, position), (3, rotation), (4, scale), (5, type))
  };

  struct TableState final {
    Nested<BallSetting> cueBall;
    List<BallSetting> balls = Empty;
    Nested<InternalVector3> velocityDirection;
    float power = 0;
    Nested<InternalVector2> spin;
    float spinMult = 0;
    Nested<InternalVector3> velocity;
    Nested<InternalVector3> angleVelocity;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, cueBall), (2, balls), (3, velocityDirection), (4, power), (5, spin), (6, spinMult),
                  (7, velocity), (8, angleVelocity))
  };

  Text name = "";
  int32_t numCueBalls = 0;
  int32_t challengeType = 0;
  int32_t rulesName = 0;  // a number, despite the name
  int32_t nominateBallType = 0;
  bool useMinScore = false;
  int32_t minScore = 0;
  int32_t player1StartScore = 0;
  int32_t player2StartScore = 0;
  int32_t minShotsTillRewind = 0;
  int32_t numRewinds = 0;
  bool canUseFreeWhenPassed = false;
  bool adjustFirstAimToFirstState = false;
  bool adjustFirstAimToBall = false;
  int32_t firstAimBallIndex = 0;
  List<StageOpponent> leadOpponents = Empty;
  List<StageChallengeSetup> challenges = Empty;
  bool useOriginalPositionForColors = false;
  bool useTimeout = false;
  float timeoutSeconds = 0;
  float aimLengthMult = 0;
  bool disableVisualisePower = false;
  bool useRoom = false;
  int32_t roomType = 0;
  bool useSpread = false;
  Nested<SpreadDefinition> spread;
  float minSpeed = 0;
  float maxSpeed = 0;
  int32_t tableConfigIndex = 0;
  bool useBaseState = false;
  Text spinText = "";
  int32_t shotsTillSpinDisappear = 0;
  Nested<InternalVector3> spinSetting;
  Text challengeName = "";
  Text introDescription = "";
  Text introExplanation = "";
  bool useCoachDialog = false;
  bool skipFirstPart = false;
  bool skipSecondPart = false;
  Text playingAgainstPlayer = "";
  Nested<BallSetting> cueBall;
  List<BallSetting> balls = Empty;
  List<TableState> tableStates = Empty;
  int32_t aimingType = 0;
  float aimingPressure = 0;
  int32_t creationVersion = 0;
  int32_t energyRequired = 0;
  int32_t arenaIndex = 0;
  int32_t rewindCost = 0;
  int32_t nominationType = 0;
  Text cueNameOverride = "";
  int32_t cueLevelOverride = 0;
  bool isBallScaleOverriden = false;
  float ballScale = 0;
  bool alwaysShowIntro = false;
  bool isFirstShotBreakShot = false;
  bool shouldOverrideTablePhysics = false;
  int32_t tablePhysicsIndex = 0;
  int32_t playerType = 0;
  int32_t controlsIndex = 0;
  bool shouldOverridePlayerType = false;
  bool shouldOverrideControlsIndex = false;
  bool shouldRandomizeRotations = false;
  int32_t randomSeedForRotations = 0;
  List<LevelItemDescription> props = Empty;
  bool adjustSelectedBallToFirstSelected = false;
  int32_t firstSelectedBallIndex = 0;
  float topAimLengthMult = 1;  // the only multiplier that starts at 1
  float minAimLineLength = 0;
  float addAimLineLength = 0;
  float addAimLineLengthTop = 0;
  bool useTotalChallengeTimeout = false;
  float totalChallengeTimeInSeconds = 0;
  Text cameraBehaviourDBOverride = "";
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, name), (2, numCueBalls), (3, challengeType), (4, rulesName), (5, nominateBallType),
                (6, useMinScore), (7, minScore), (8, player1StartScore), (9, player2StartScore),
                (10, minShotsTillRewind), (11, numRewinds), (12, canUseFreeWhenPassed),
                (13, adjustFirstAimToFirstState), (14, adjustFirstAimToBall), (15, firstAimBallIndex),
                (16, leadOpponents), (17, challenges), (18, useOriginalPositionForColors), (19, useTimeout),
                (20, timeoutSeconds), (21, aimLengthMult), (22, disableVisualisePower), (23, useRoom),
                (24, roomType), (25, useSpread), (26, spread), (27, minSpeed), (28, maxSpeed),
                (29, tableConfigIndex), (30, useBaseState), (31, spinText), (32, shotsTillSpinDisappear),
                (33, spinSetting), (34, challengeName), (35, introDescription), (36, introExplanation),
                (37, useCoachDialog), (38, skipFirstPart), (39, skipSecondPart), (40, playingAgainstPlayer),
                (41, cueBall), (42, balls), (43, tableStates), (44, aimingType), (45, aimingPressure),
                (46, creationVersion), (47, energyRequired), (48, arenaIndex), (49, rewindCost),
                (50, nominationType), (51, cueNameOverride), (52, cueLevelOverride),
                (53, isBallScaleOverriden), (54, ballScale), (55, alwaysShowIntro),
                (56, isFirstShotBreakShot), (57, shouldOverrideTablePhysics), (58, tablePhysicsIndex),
                (59, playerType), (60, controlsIndex), (61, shouldOverridePlayerType),
                (62, shouldOverrideControlsIndex), (63, shouldRandomizeRotations),
                (64, randomSeedForRotations), (65, props), (66, adjustSelectedBallToFirstSelected),
                (67, firstSelectedBallIndex), (68, topAimLengthMult), (69, minAimLineLength),
                (70, addAimLineLength), (71, addAimLineLengthTop), (72, useTotalChallengeTimeout),
                (73, totalChallengeTimeInSeconds), (74, cameraBehaviourDBOverride))
};

}  // namespace ProtoModels::Snooker
