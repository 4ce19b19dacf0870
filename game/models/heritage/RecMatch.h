// A recorded match: its setup, and every break, turn, shot and action of the players. Actions don't store
// their kind: each kind has its own list.
#pragma once

#include "game/models/Leaderboards.h"
#include "game/models/Record.h"
#include "game/models/heritage/SnookerVectors.h"

namespace ProtoModels::Snooker {

struct RecMatch final {
  struct BallState final {
    bool isInGame = false;
    int32_t ballIndex = 0;
    Nested<QvPhyTransform> transform;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, isInGame), (2, ballIndex), (3, transform))
  };

  struct ChangeAimAction final {
    float timeOfAction = 0;
    bool didNotChange = false;
    float aimAngle = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, timeOfAction), (2, didNotChange), (201, aimAngle))
  };

  struct ChangeCueAimAction final {
    float timeOfAction = 0;
    bool didNotChange = false;
    Nested<InternalVector4> aimAngle;
    Nested<InternalVector3> aimPosition;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, timeOfAction), (2, didNotChange), (201, aimAngle), (202, aimPosition))
  };

  struct ChangeCueBallPositionAction final {
    float timeOfAction = 0;
    bool didNotChange = false;
    Nested<InternalVector4> rotation;
    Nested<InternalVector3> position;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, timeOfAction), (2, didNotChange), (201, rotation), (202, position))
  };

  struct ChangeCueDirectionAction final {
    float timeOfAction = 0;
    bool didNotChange = false;
    Nested<InternalVector3> worldStart;
    Nested<InternalVector3> worldEnd;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, timeOfAction), (2, didNotChange), (201, worldStart), (202, worldEnd))
  };

  struct ChangeCueHitAction final {
    float timeOfAction = 0;
    bool didNotChange = false;
    Nested<InternalVector3> position;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, timeOfAction), (2, didNotChange), (201, position))
  };

  struct ChangeCueReboundAction final {
    float timeOfAction = 0;
    bool didNotChange = false;
    Nested<InternalVector3> worldStart;
    Nested<InternalVector3> worldEnd;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, timeOfAction), (2, didNotChange), (201, worldStart), (202, worldEnd))
  };

  struct ChangeCueShowAction final {
    float timeOfAction = 0;
    bool didNotChange = false;
    bool showCue = false;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, timeOfAction), (2, didNotChange), (201, showCue))
  };

  struct ChangeObjectReboundAction final {
    float timeOfAction = 0;
    bool didNotChange = false;
    Nested<InternalVector3> worldStart;
    Nested<InternalVector3> worldEnd;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, timeOfAction), (2, didNotChange), (201, worldStart), (202, worldEnd))
  };

  struct ChangePerspectiveCameraAction final {
    float timeOfAction = 0;
    bool didNotChange = false;
    Nested<InternalVector4> rotation;
    Nested<InternalVector3> position;
    float fov = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, timeOfAction), (2, didNotChange), (201, rotation), (202, position), (203, fov))
  };

  struct ChangePowerAction final {
    float timeOfAction = 0;
    bool didNotChange = false;
    float power = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, timeOfAction), (2, didNotChange), (201, power))
  };

  struct ChangeReboundShowAction final {
    float timeOfAction = 0;
    bool didNotChange = false;
    bool cueReboundShow = false;
    bool objectReboundShow = false;
    bool directionContainerShow = false;
    bool directionSpriteShow = false;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, timeOfAction), (2, didNotChange), (201, cueReboundShow), (202, objectReboundShow),
                  (203, directionContainerShow), (204, directionSpriteShow))
  };

  struct ChangeSpinAction final {
    float timeOfAction = 0;
    bool didNotChange = false;
    Nested<InternalVector2> spin;
    float horizontalAngle = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, timeOfAction), (2, didNotChange), (201, spin), (202, horizontalAngle))
  };

  struct HitBallParams final {
    float hitBallTime = 0;
    Nested<QvPhyTransform> cuePosition;
    Nested<QvPhyMotionParams> cueMotion;
    bool useIntegrateSym = false;
    float symDeltaTime = 0;
    float integrateDeltaTime = 0;
    float angle = 0;
    float normPower = 0;
    Nested<InternalVector3> spin;
    float verticalAngle = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, hitBallTime), (2, cuePosition), (3, cueMotion), (4, useIntegrateSym), (5, symDeltaTime),
                  (6, integrateDeltaTime), (7, angle), (8, normPower), (9, spin), (10, verticalAngle))
  };

  struct ManipulateCameraAction final {
    float timeOfAction = 0;
    bool didNotChange = false;
    int32_t cameraIndex = 0;
    float yOffset = 0;
    float y2Offset = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, timeOfAction), (2, didNotChange), (201, cameraIndex), (202, yOffset), (203, y2Offset))
  };

  struct PoolGameParams final {
    int32_t tableConfigIndex = 0;
    int32_t stageType = 0;
    int32_t format = 0;
    int32_t matchType = 0;
    int32_t matchRules = 0;
    int32_t rulesName = 0;  // a number, despite the name
    bool useStateMatch = false;
    int32_t numBalls = 0;
    int32_t redsConfiguration = 0;
    int32_t numLines = 0;
    int32_t startingPlayer = 0;
    Text player1Name = "";
    Text player2Name = "";
    int32_t player1Flag = 0;
    int32_t player2Flag = 0;
    int32_t arenaIndex = 0;
    bool isEliteMode = false;
    int32_t aimingLineType = 0;
    float aimingPressure = 0;
    float aimLengthMult = 0;
    bool canUseTopView = false;
    float topViewDistanceMult = 0;
    bool canUseShear = false;
    bool dissablePowerLines = false;
    int32_t controlsIndex = 0;
    float ballLineLengthMultInSnooker = 0;
    float ballScaleOverride = 0;
    bool useRoomLook = false;
    Text roomLookName = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((3, tableConfigIndex), (4, stageType), (6, format), (7, matchType), (8, matchRules),
                  (9, rulesName), (10, useStateMatch), (11, numBalls), (12, redsConfiguration),
                  (13, numLines), (14, startingPlayer), (15, player1Name), (16, player2Name),
                  (18, player1Flag), (19, player2Flag), (20, arenaIndex), (21, isEliteMode),
                  (22, aimingLineType), (23, aimingPressure), (24, aimLengthMult), (25, canUseTopView),
                  (26, topViewDistanceMult), (27, canUseShear), (28, dissablePowerLines), (29, controlsIndex),
                  (30, ballLineLengthMultInSnooker), (31, ballScaleOverride), (32, useRoomLook),
                  (33, roomLookName))
  };

  struct MatchConfig final {
    Nested<PoolGameParams> gameParams;
    Text eventId = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, gameParams), (2, eventId))
  };

  struct WalkAroundTableAction final {
    float timeOfAction = 0;
    bool didNotChange = false;
    bool isWalking = false;
    float cameraAimAngle = 0;
    Nested<InternalVector2> lookOffset;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, timeOfAction), (2, didNotChange), (201, isWalking), (202, cameraAimAngle),
                  (203, lookOffset))
  };

  struct PlayerActions final {
    List<ChangeAimAction> changeAimActions = Empty;
    List<ChangeSpinAction> changeSpinAction = Empty;
    List<ChangePowerAction> changePowerActions = Empty;
    List<ManipulateCameraAction> manipulateCameraActions = Empty;
    List<WalkAroundTableAction> walkAroundTableAction = Empty;
    List<ChangeCueAimAction> changeCueAimActions = Empty;
    List<ChangeCueHitAction> changeCueHitActions = Empty;
    List<ChangeCueShowAction> changeCueShowActions = Empty;
    List<ChangePerspectiveCameraAction> changePerspectiveCameraActions = Empty;
    List<ChangeCueBallPositionAction> changeCueBallPositionActions = Empty;
    List<ChangeObjectReboundAction> changeObjectReboundActions = Empty;
    List<ChangeCueReboundAction> changeCueReboundActions = Empty;
    List<ChangeCueDirectionAction> changeCueDirectionActions = Empty;
    List<ChangeReboundShowAction> changeReboundShowActions = Empty;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, changeAimActions), (2, changeSpinAction), (3, changePowerActions),
                  (4, manipulateCameraActions), (5, walkAroundTableAction), (6, changeCueAimActions),
                  (7, changeCueHitActions), (8, changeCueShowActions), (9, changePerspectiveCameraActions),
                  (10, changeCueBallPositionActions), (11, changeObjectReboundActions),
                  (12, changeCueReboundActions), (13, changeCueDirectionActions),
                  (14, changeReboundShowActions))
  };

  struct RecBall final {
    int32_t ballType = 0;
    int32_t index = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, ballType), (2, index))
  };

  struct TableState final {
    List<BallState> ballStates = Empty;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, ballStates))
  };

  struct RecPlayerTurn final {
    float startTurnTime = 0;
    Nested<TableState> startState;
    int32_t endTurnReason = 0;
    float maxTimeAllowedForTurn = 0;
    Nested<HitBallParams> hitBallParams;
    Nested<PlayerActions> playerActions;
    float endTurnTime = 0;
    bool isReplay = false;
    Text shotDifficulty = "";
    int32_t ballType = 0;
    int32_t pocketType = 0;
    int32_t ballCount = 0;
    float timeToPot = 0;
    List<int32_t> potBallTypes = Empty;
    int32_t playerId = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, startTurnTime), (2, startState), (3, endTurnReason), (4, maxTimeAllowedForTurn),
                  (5, hitBallParams), (6, playerActions), (7, endTurnTime), (8, isReplay),
                  (9, shotDifficulty), (10, ballType), (11, pocketType), (12, ballCount), (13, timeToPot),
                  (14, potBallTypes), (15, playerId))
  };

  struct RecPlayerBreak final {
    int32_t activePlayer = 0;
    List<RecPlayerTurn> playerTurns = Empty;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, activePlayer), (2, playerTurns))
  };

  struct RecPlayerConfig final {
    Text name = "";
    int32_t flag = 0;
    Text avatarUrl = "";
    Text avatarSprite = "";
    int32_t usedCueIndex = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, name), (2, flag), (3, avatarUrl), (4, avatarSprite), (5, usedCueIndex))
  };

  struct TableConfig final {
    int32_t usedTableConfigIndex = 0;
    List<RecBall> ballsOnTable = Empty;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, usedTableConfigIndex), (2, ballsOnTable))
  };

  Nested<MatchConfig> matchConfig;
  Nested<TableConfig> tableConfig;
  float minTimeBetweenActionRecord = 0;
  List<RecPlayerConfig> playersConfig = Empty;
  List<RecPlayerBreak> playerBreaks = Empty;
  float matchStartTime = 0;
  Nested<Lead::Leaderboard::Ranking> playerRanking;
  Text playerRankName = "";
  bool skipActions = false;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, matchConfig), (2, tableConfig), (3, minTimeBetweenActionRecord), (4, playersConfig),
                (5, playerBreaks), (6, matchStartTime), (7, playerRanking), (8, playerRankName),
                (9, skipActions))
};

}  // namespace ProtoModels::Snooker
