// Wins in cities and against their bosses, in the player's document.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct CitiesData final {
  // An opponent met there.
  struct CityPlayerData final {
    Text id;
    int32_t timesPlayed = 0;
    int32_t timesWon = 0;
    int32_t challengesWon = 0;
    bool isShownWinStory = false;

    FIELD_NUMBERS((1, id), (2, timesPlayed), (3, timesWon), (4, challengesWon), (5, isShownWinStory))
  };

  struct CityData final {
    Text id;
    int32_t numWon = 0;
    List<CityPlayerData> playersData;

    FIELD_NUMBERS((1, id), (2, numWon), (4, playersData))
  };

  List<CityData> cities;

  FIELD_NUMBERS((1, cities))
};

struct CityBossesData final {
  // An opponent met there.
  struct CityBossPlayerData final {
    Text id;
    int32_t timesPlayed = 0;
    int32_t timesWon = 0;
    int32_t challengesWon = 0;

    FIELD_NUMBERS((1, id), (2, timesPlayed), (3, timesWon), (4, challengesWon))
  };

  struct CityBossData final {
    Text id;
    int32_t timesPlayed = 0;
    int32_t timesWon = 0;
    List<CityBossPlayerData> playersData;

    FIELD_NUMBERS((1, id), (2, timesPlayed), (3, timesWon), (4, playersData))
  };

  List<CityBossData> bosses;

  FIELD_NUMBERS((1, bosses))
};

}  // namespace ProtoModels
