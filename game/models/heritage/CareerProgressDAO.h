// Three careers: by stage and sub-stage, by groups, and as a plain list of stages.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct PlayerProgressScoreDAO final {
  int32_t playedGames = 0;
  int32_t wonGames = 0;
  int32_t maxBreak = 0;

  FIELD_NUMBERS((1, playedGames), (2, wonGames), (3, maxBreak))
};

struct CareerProgressDAO final {
  struct SubStage final {
    // Not used by any other record.
    struct Score final {
      int32_t score1 = 0;
      int32_t score2 = 0;

      FIELD_NUMBERS((1, score1), (2, score2))
    };

    int32_t playerScore = 0;
    int32_t opponentScore = 0;
    Nested<PlayerProgressScoreDAO> p1Score;

    FIELD_NUMBERS((1, playerScore), (2, opponentScore), (3, p1Score))
  };

  struct Stage final {
    List<SubStage> subStages;
    Text name;
    int32_t playedGames = 0;
    int32_t wonGames = 0;
    int64_t lastPlayedTime = 0;
    int32_t maxWonGames = 0;

    FIELD_NUMBERS((1, subStages), (2, name), (3, playedGames), (4, wonGames), (5, lastPlayedTime),
                  (6, maxWonGames))
  };

  List<Stage> stageProgress;

  FIELD_NUMBERS((1, stageProgress))
};

struct GameScoreDAO final {
  int32_t player1Pts = 0;
  int32_t player1Games = 0;
  int32_t player2Pts = 0;
  int32_t player2Games = 0;

  FIELD_NUMBERS((1, player1Pts), (2, player1Games), (3, player2Pts), (4, player2Games))
};

struct CareerGroupStageDAO final {
  int32_t timesPlayed = 0;
  int32_t stars = 0;

  FIELD_NUMBERS((1, timesPlayed), (2, stars))
};

struct CareerGroupDAO final {
  int32_t playedGames = 0;
  int32_t wonGames = 0;
  int32_t bestWonGames = 0;
  int32_t timesWon = 0;
  int64_t startWaitTime = 0;
  int64_t waitDuration = 0;
  List<GameScoreDAO> scores;
  List<GameScoreDAO> bestScores;
  int32_t id = 0;
  bool isActive = false;
  List<CareerGroupStageDAO> stages;

  FIELD_NUMBERS((1, playedGames), (2, wonGames), (3, bestWonGames), (4, timesWon), (5, startWaitTime),
                (6, waitDuration), (7, scores), (8, bestScores), (9, id), (10, isActive), (11, stages))
};

struct CareerDAO final {
  List<CareerGroupDAO> groups;

  FIELD_NUMBERS((1, groups))
};

struct CarrerStageDAO final {
  Text name;
  int32_t stars = 0;
  int32_t bestScore = 0;
  int32_t timesPlayed = 0;

  FIELD_NUMBERS((1, name), (2, stars), (3, bestScore), (4, timesPlayed))
};

// An older career. The names are misspelt in all games.
struct CarrerDAO final {
  List<CarrerStageDAO> stages;
  int32_t flag = 0;
  Text name;

  FIELD_NUMBERS((1, stages), (2, flag), (3, name))
};

}  // namespace ProtoModels
