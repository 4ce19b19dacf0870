// A player's results in online events and in other players' challenges.
#pragma once

#include "game/models/Record.h"
#include "game/models/heritage/CareerScoreDAO.h"
#include "game/models/heritage/UserChallenges.h"

namespace ProtoModels {

struct OnlineEventsData final {
  struct LikesData final {
    Text playerId;
    Text replayId;

    FIELD_NUMBERS((1, playerId), (2, replayId))
  };

  struct OnlineEventScore final {
    double score = 0;
    double score2 = 0;
    int32_t stars = 0;

    FIELD_NUMBERS((1, score), (2, score2), (3, stars))
  };

  struct OnlineEventData final {
    Text id;
    int32_t highestKnownRank = 0;
    List<CareerScoreDAO::StageChallenge> challenges;
    int64_t startTimestamp = 0;
    int64_t endTimestamp = 0;
    Nested<OnlineEventScore> highestScore;
    Text highestKnownRankName;
    int32_t stageStats = 0;  // a number, not the record of that name
    List<LikesData> likes;

    FIELD_NUMBERS((1, id), (2, highestKnownRank), (3, challenges), (4, startTimestamp), (5, endTimestamp),
                  (6, highestScore), (7, highestKnownRankName), (10, stageStats), (11, likes))
  };

  // Not used by any other record.
  struct StageStats final {
    int32_t timesPlayed = 0;
    int32_t timesPlayedSinceScoreIncrease = 0;
    int32_t totalCashSpent = 0;

    FIELD_NUMBERS((1, timesPlayed), (2, timesPlayedSinceScoreIncrease), (3, totalCashSpent))
  };

  List<OnlineEventData> events;

  FIELD_NUMBERS((1, events))
};

struct OnlineChallengesDAO final {
  struct StageData final {
    Text challengeId;
    int32_t stars = 0;
    int64_t firstPlayedTimestamp = 0;
    int32_t points = 0;
    float secondsPlayed = 0;
    int32_t bestPosition = 0;
    bool isBestPositionSet = false;
    Nested<CareerScoreDAO::StageStats> stats;
    Nested<UserChallengeDetails::UserChallengeBody> serverChallenge;
    int64_t lastPlayedTimestamp = 0;
    bool isLiked = false;
    bool isRated = false;
    int32_t rating = 0;
    bool isDownloadIncrementSent = false;

    FIELD_NUMBERS((1, challengeId), (3, stars), (4, firstPlayedTimestamp), (5, points), (6, secondsPlayed),
                  (7, bestPosition), (8, isBestPositionSet), (10, stats), (11, serverChallenge),
                  (12, lastPlayedTimestamp), (13, isLiked), (14, isRated), (15, rating),
                  (16, isDownloadIncrementSent))
  };

  List<StageData> challenges;

  FIELD_NUMBERS((1, challenges))
};

}  // namespace ProtoModels
