// The history of multiplayer games: one entry for each game, and totals for each room.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct MultiplayerStats final {
  struct Break final {
    int32_t score = 0;

    FIELD_NUMBERS((1, score))
  };

  struct GameStats final {
    Text roomName;
    int64_t timeWhenPlayedTicks = 0;
    float shotTimeAverage = 0;
    float shotTimeMin = 0;
    float shotTimeMax = 0;
    float potPercentage = 0;
    int32_t breakMin = 0;
    int32_t breakMax = 0;
    float breakAverage = 0;
    List<Break> breaks;
    Text opponentId;
    Text opponentName;
    Text opponentImageUrl;
    int32_t opponentFlag = 0;
    int32_t myScore = 0;
    int32_t opponentScore = 0;
    bool isGameWon = false;
    bool isDisconnect = false;
    bool isPerfectBreak = false;
    int32_t gameIndex = 0;
    int32_t gameInRoomIndex = 0;
    double opponentLevel = 0;
    bool isMyClientExitGameBeforeEnd = false;
    int32_t roomIndex = 0;
    int32_t coins = 0;
    int32_t attemptedShots = 0;
    int32_t pottedBalls = 0;

    FIELD_NUMBERS((1, roomName), (2, timeWhenPlayedTicks), (3, shotTimeAverage), (4, shotTimeMin),
                  (5, shotTimeMax), (6, potPercentage), (7, breakMin), (8, breakMax), (9, breakAverage),
                  (10, breaks), (11, opponentId), (12, opponentName), (13, opponentImageUrl),
                  (14, opponentFlag), (15, myScore), (16, opponentScore), (17, isGameWon), (18, isDisconnect),
                  (19, isPerfectBreak), (20, gameIndex), (21, gameInRoomIndex), (22, opponentLevel),
                  (23, isMyClientExitGameBeforeEnd), (24, roomIndex), (25, coins), (26, attemptedShots),
                  (27, pottedBalls))
  };

  struct RoomStats final {
    Text roomName;
    int32_t roomIdentifier = 0;
    int32_t roomIndex = 0;
    int32_t wonGames = 0;
    int32_t lostGames = 0;

    FIELD_NUMBERS((1, roomName), (2, roomIdentifier), (3, roomIndex), (4, wonGames), (5, lostGames))
  };

  Text playerId;
  int64_t startTrackingTimeTicks = 0;
  List<GameStats> games;
  List<RoomStats> roomStats;

  FIELD_NUMBERS((1, playerId), (3, startTrackingTimeTicks), (4, games), (5, roomStats))
};

}  // namespace ProtoModels
