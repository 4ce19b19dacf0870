// Tournaments, leagues and medals.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct LeagueMemberDAO final {
  Text name;
  bool isHuman = false;
  int32_t flag = 0;
  int32_t wins = 0;
  int32_t points = 0;
  int32_t difficulty = 0;
  int32_t prevRank = 0;

  FIELD_NUMBERS((1, name), (2, isHuman), (3, flag), (4, wins), (5, points), (6, difficulty), (7, prevRank))
};

struct TournamentDAO final {
  List<LeagueMemberDAO> participants;
  int32_t machesPlayed = 0;
  int32_t tournamentType = 0;
  Text stage;
  Text semiName;
  Text quarterName;
  Text tirdPlaceName;
  Text finalsName;
  Text buttonName;

  FIELD_NUMBERS((1, participants), (2, machesPlayed), (3, tournamentType), (4, stage), (5, semiName),
                (6, quarterName), (7, tirdPlaceName), (8, finalsName), (9, buttonName))
};

struct LeagueDAO final {
  List<LeagueMemberDAO> participants;
  int32_t machesPlayed = 0;
  int64_t nextMatchActiveTime = 0;
  int64_t creationTime = 0;
  int32_t leagueLevel = 0;

  FIELD_NUMBERS((1, participants), (2, machesPlayed), (3, nextMatchActiveTime), (4, creationTime),
                (5, leagueLevel))
};

struct ScoreDAO final {
  int32_t tournamentType = 0;
  int32_t gold = 0;
  int32_t silver = 0;
  int32_t bronze = 0;

  FIELD_NUMBERS((1, tournamentType), (2, gold), (3, silver), (4, bronze))
};

struct TournamentScoreDAO final {
  List<ScoreDAO> participants;

  FIELD_NUMBERS((1, participants))
};

struct TournamentCareerDAO final {
  struct NamedEventPerformance final {
    int32_t namedEventId = 0;
    int32_t score = 0;

    FIELD_NUMBERS((1, namedEventId), (2, score))
  };

  struct ActiveSeasonInterval final {
    struct ActiveEvent final {
      Nested<NamedEventPerformance> eventInfo;
      bool isStarted = false;
      bool isFinished = false;
      int32_t stageIndex = 0;

      FIELD_NUMBERS((1, eventInfo), (2, isStarted), (3, isFinished), (4, stageIndex))
    };

    int32_t seasonId = 0;
    int32_t seasonIntervalId = 0;
    List<ActiveEvent> currentEvents;

    FIELD_NUMBERS((1, seasonId), (2, seasonIntervalId), (3, currentEvents))
  };

  struct GenericEventStats final {
    int32_t eventId = 0;
    int32_t timesPlayed = 0;
    int32_t numberOfWins = 0;
    int32_t numberOfLosses = 0;

    FIELD_NUMBERS((1, eventId), (2, timesPlayed), (3, numberOfWins), (4, numberOfLosses))
  };

  List<GenericEventStats> genericTournamentStats;
  List<NamedEventPerformance> namedTournamentPerformances;
  Nested<ActiveSeasonInterval> activeSeasonInterval;

  FIELD_NUMBERS((1, genericTournamentStats), (2, namedTournamentPerformances), (3, activeSeasonInterval))
};

}  // namespace ProtoModels
