// Other data about a player: achievements, winnings, played games, tests.
#pragma once

#include "game/models/Leaderboards.h"
#include "game/models/Record.h"
#include "game/models/heritage/MultiplayerStats.h"

namespace ProtoModels {

struct GameplayAchievementDAO final {
  int32_t scoreAchieved = 0;
  int32_t stageReported = 0;
  Text name;
  List<std::string> items;

  FIELD_NUMBERS((1, scoreAchieved), (2, stageReported), (3, name), (4, items))
};

struct GameplayAchievementsDAO final {
  List<GameplayAchievementDAO> achievements;

  FIELD_NUMBERS((1, achievements))
};

struct WinningsDAO final {
  Nested<Lead> winningsLead;
  bool ackReceived = false;
  Nested<CombinationLeads> combWinningsLead;

  FIELD_NUMBERS((1, winningsLead), (2, ackReceived), (3, combWinningsLead))
};

struct PlayedGamesTracker final {
  struct PlayedGame final {
    Text opponentId;
    int32_t currency = 0;
    bool isWon = false;
    int64_t timePlayed = 0;
    int32_t room = 0;

    FIELD_NUMBERS((1, opponentId), (2, currency), (3, isWon), (4, timePlayed), (5, room))
  };

  List<PlayedGame> playedGames;

  FIELD_NUMBERS((1, playedGames))
};

struct PlayerInfoStats final {
  Text playerId;
  Nested<MultiplayerStats> stats;
  Text device;
  Text appVersion;
  Text appBuildNumber;

  FIELD_NUMBERS((1, playerId), (4, stats), (5, device), (6, appVersion), (7, appBuildNumber))
};

// Tests that a player took part in. This game's experiments use ExperimentsData.
struct ABTestData final {
  struct TestData final {
    Text id;
    int32_t variantIndex = 0;

    FIELD_NUMBERS((1, id), (2, variantIndex))
  };

  List<TestData> tests;

  FIELD_NUMBERS((1, tests))
};

struct CurrencyExchange final {
  Text currency;
  double amount = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, currency), (2, amount, Always))
};

struct LocalPlayerModel final {
  int32_t localIc = 0;
  int32_t localIc2 = 0;

  FIELD_NUMBERS((1, localIc), (2, localIc2))
};

}  // namespace ProtoModels
