// The state of a snooker match.
#pragma once

#include "game/models/Record.h"
#include "game/models/heritage/SnookerVectors.h"

namespace ProtoModels::Snooker {

struct BoardState final {
  struct BallState final {
    Nested<Vector3> position;
    Nested<Vector4> rotation;
    bool isInGame = false;

    FIELD_NUMBERS((1, position), (2, rotation), (3, isInGame))
  };

  List<BallState> state;
  int32_t score = 0;

  FIELD_NUMBERS((1, state), (2, score))
};

struct PlayerBreak final {
  struct PlayerTurn final {
    struct PottedBall final {
      int32_t ballType = 0;

      FIELD_NUMBERS((1, ballType))
    };

    List<PottedBall> pottedBalls;
    bool isFreeBall = false;
    bool isSnookered = false;
    int32_t turnFinishReason = 0;
    int32_t turnNumber = 0;
    Nested<Vector3> motionVelocity;
    Nested<Vector3> motionAngularVelocity;
    Nested<Vector3> playerTurnPosition;

    FIELD_NUMBERS((1, pottedBalls), (2, isFreeBall), (3, isSnookered), (4, turnFinishReason), (5, turnNumber),
                  (6, motionVelocity), (7, motionAngularVelocity), (8, playerTurnPosition))
  };

  List<PlayerTurn> turns;
  bool isFoul = false;
  bool isFoulWithoutScratch = false;

  FIELD_NUMBERS((1, turns), (2, isFoul), (3, isFoulWithoutScratch))
};

struct StartTurnParams final {
  int32_t playerTag = 0;
  bool canMoveCueBall = false;
  bool isFirstBreak = false;
  int32_t boundsType = 0;
  bool canPutBallsBack = false;
  bool adjustStartAim = false;
  Nested<Vector3> aimDirection;

  FIELD_NUMBERS((1, playerTag), (2, canMoveCueBall), (3, isFirstBreak), (4, boundsType), (5, canPutBallsBack),
                (6, adjustStartAim), (7, aimDirection))
};

struct HitBallParams final {
  Nested<Vector3> cueBallPosition;
  Nested<Vector4> cueBallRotation;
  Nested<Vector3> newVelocity;
  Nested<Vector3> newAngularVelocity;

  FIELD_NUMBERS((1, cueBallPosition), (2, cueBallRotation), (3, newVelocity), (4, newAngularVelocity))
};

struct GameStateCommand final {
  int32_t commandType = 0;
  Text id;
  bool isExecuted = false;

  FIELD_NUMBERS((1, commandType), (2, id), (3, isExecuted))
};

struct GameStateCommands final {
  List<GameStateCommand> commands;

  FIELD_NUMBERS((1, commands))
};

struct HitInfo final {
  Nested<BoardState> stateAtStart;
  Nested<PlayerBreak> playerBreak;
  Nested<BoardState> stateMissed;
  Nested<PlayerBreak> breakMissed;
  int32_t playerThatHitServerId = 0;
  float additionalTime = 0;
  float spentTime = 0;
  bool isReplayingMiss = false;
  bool isMoving = false;
  bool inGame = false;
  bool isTimeout = false;
  bool isFreeBall = false;
  bool isSnookered = false;
  Nested<StartTurnParams> startTurnParams;
  int32_t turnNumber = 0;
  Text id;
  Nested<HitBallParams> hitBallParams;
  Nested<GameStateCommands> commands;
  int32_t playerThatWonServerId = 0;
  int32_t continueFromPointOption = 0;

  FIELD_NUMBERS((1, stateAtStart), (2, playerBreak), (3, stateMissed), (4, breakMissed),
                (5, playerThatHitServerId), (6, additionalTime), (7, spentTime), (8, isReplayingMiss),
                (9, isMoving), (10, inGame), (11, isTimeout), (12, isFreeBall), (13, isSnookered),
                (14, startTurnParams), (15, turnNumber), (16, id), (17, hitBallParams), (18, commands),
                (19, playerThatWonServerId), (20, continueFromPointOption))
};

struct Score final {
  int32_t points = 0;
  List<PlayerBreak> playerBreaks;
  int32_t playerServerId = 0;

  FIELD_NUMBERS((1, points), (2, playerBreaks), (3, playerServerId))
};

struct State final {
  int32_t version = 0;
  int32_t activePlayerServerId = 0;
  List<Score> scores;
  Nested<HitInfo> currentHit;
  int32_t gameNum = 0;

  FIELD_NUMBERS((1, version), (2, activePlayerServerId), (3, scores), (4, currentHit), (5, gameNum))
};

}  // namespace ProtoModels::Snooker
