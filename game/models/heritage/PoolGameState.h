// The state of a pool game that is played online. Server ids are initially -1 where that means nobody.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels::PoolGameTypeOnlineSerialization {

struct Vector3 final {
  float x = 0;
  float y = 0;
  float z = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, x), (2, y), (3, z))
};

// Initially all zeros, which isn't a valid rotation.
struct Quaternion final {
  float x = 0;
  float y = 0;
  float z = 0;
  float w = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, x), (2, y), (3, z), (4, w))
};

struct BoardState final {
  struct BallState final {
    int32_t ballIndex = 0;
    int32_t ballType = 0;
    Nested<Vector3> position;
    Nested<Quaternion> rotation;
    bool isInGame = false;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, ballIndex), (2, ballType), (3, position), (4, rotation), (5, isInGame))
  };

  List<BallState> state = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, state))
};

struct StartTurnParams final {
  int32_t activePlayerServerId = -1;
  Nested<BoardState> stateAtTurnStart;
  int32_t continueOption = 0;
  Text foulReason = "";
  bool didNominateBallTypeInThisTurn = false;
  int32_t repositionType = 2;  // the initial value is 2, not 0
  bool isNominationNeeded = false;
  int32_t ballOnType = 0;
  bool isFreeBall = false;
  List<int32_t> touchingBallsIndexes = Empty;
  bool isSnookered = false;
  bool canPutBallsBack = false;
  bool isReplayingAShot = false;
  bool adjustAiming = false;
  float aimingAngle = 0;
  Nested<Vector3> aimingSpin;
  Nested<Vector3> aimingCuePosition;
  int32_t putBallsBackCount = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, activePlayerServerId), (2, stateAtTurnStart), (3, continueOption), (4, foulReason),
                (5, didNominateBallTypeInThisTurn), (6, repositionType), (7, isNominationNeeded),
                (8, ballOnType), (9, isFreeBall), (10, touchingBallsIndexes), (11, isSnookered),
                (12, canPutBallsBack), (13, isReplayingAShot), (14, adjustAiming), (15, aimingAngle),
                (16, aimingSpin), (17, aimingCuePosition), (18, putBallsBackCount))
};

struct HitBallParams final {
  int32_t playerThatHitServerId = -1;
  Nested<Vector3> cueBallPosition;
  Nested<Quaternion> cueBallRotation;
  Nested<Vector3> newVelocity;
  Nested<Vector3> newAngularVelocity;
  bool useIntegrateSym = false;
  float symDeltaTime = 0;
  float integrateDeltaTime = 0;
  float angle = 0;
  float normPower = 0;
  Nested<Vector3> spin;
  float verticalAngle = 0;
  int32_t nominatedPocket = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, playerThatHitServerId), (2, cueBallPosition), (3, cueBallRotation), (4, newVelocity),
                (5, newAngularVelocity), (6, useIntegrateSym), (7, symDeltaTime), (8, integrateDeltaTime),
                (9, angle), (10, normPower), (11, spin), (12, verticalAngle), (13, nominatedPocket))
};

// A stored turn, so that balls can be put back.
struct TurnGameState final {
  Nested<StartTurnParams> startTurnParams;
  Nested<HitBallParams> hitBallParams;
  bool isDefined = false;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, startTurnParams), (2, hitBallParams), (3, isDefined))
};

struct Command final {
  int32_t type = 0;
  Text commandId = "";
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, type), (2, commandId))
};

struct GameScore final {
  struct PlayerScore final {
    int32_t points = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, points))
  };

  struct PottedBallDescriptor final {
    int32_t pottedType = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, pottedType))
  };

  struct PlayerShot final {
    int32_t playerIndexServerId = 0;  // initially 0, unlike the other ids
    bool isFoul = false;
    bool isTimeout = false;
    List<PottedBallDescriptor> potted = Empty;
    bool isSnookered = false;
    bool isFreeBall = false;
    bool isPutBallsBack = false;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, playerIndexServerId), (2, isFoul), (3, isTimeout), (4, potted), (5, isSnookered),
                  (6, isFreeBall), (7, isPutBallsBack))
  };

  List<PlayerShot> playerShots = Empty;
  List<PlayerScore> playerScores = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, playerShots), (2, playerScores))
};

struct PoolGameState final {
  Nested<StartTurnParams> startTurnParams;
  Nested<HitBallParams> hitBallParams;
  List<Command> commands = Empty;
  Text stateTurnId = "";
  int32_t playerTagThatWonServerId = -1;
  int32_t playerIndexThatHasStripesServerId = -1;
  int32_t turnNumber = 0;
  Nested<GameScore> gameScore;
  Nested<TurnGameState> putBallsBackState;
  int32_t playerTagThatWonByScoreServerId = -1;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, startTurnParams), (2, hitBallParams), (3, commands), (4, stateTurnId),
                (5, playerTagThatWonServerId), (6, playerIndexThatHasStripesServerId), (7, turnNumber),
                (8, gameScore), (9, putBallsBackState), (10, playerTagThatWonByScoreServerId))
};

}  // namespace ProtoModels::PoolGameTypeOnlineSerialization
