// The message with which players introduce themselves in a multiplayer room.
#pragma once

#include "game/models/Record.h"
#include "game/models/heritage/MultiplayerStats.h"

namespace ProtoModels::Snooker {

// Like MultiplayerRooms::RoomFormats, but drops undeclared fields.
struct RoomFormats final {
  struct RoomFormatRange final {
    int32_t minVersion = 0;
    int32_t maxVersion = 0;
    int32_t format = 0;

    FIELD_NUMBERS((1, minVersion), (2, maxVersion), (3, format))
  };

  int32_t defaultFormat = 0;
  List<RoomFormatRange> ranges;

  FIELD_NUMBERS((1, defaultFormat), (2, ranges))
};

struct RoomIntroMessage final {
  Nested<RoomFormats> formats;
  double rankLevel = 0;
  int64_t totalCashWon = 0;
  Text cueName;
  int32_t cueLevel = 0;
  Text analyticsId;
  int32_t gamesPlayed = 0;
  int32_t gamesWon = 0;
  int64_t totalCashWonInRoom = 0;
  int32_t version = 0;
  Text chalkID;
  bool isNameVerified = false;
  bool isRegisteredUser = false;
  bool wantsStategame = false;
  Nested<MultiplayerStats> mutliplayerStats;
  int32_t trophies = 0;

  FIELD_NUMBERS((1, formats), (2, rankLevel), (3, totalCashWon), (4, cueName), (5, cueLevel),
                (6, analyticsId), (7, gamesPlayed), (8, gamesWon), (9, totalCashWonInRoom), (10, version),
                (11, chalkID), (12, isNameVerified), (13, isRegisteredUser), (14, wantsStategame),
                (15, mutliplayerStats), (16, trophies))
};

}  // namespace ProtoModels::Snooker
