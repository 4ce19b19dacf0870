// Leaderboards and competitions, as the game server sends them. Scores, stars and ranks are sent as text,
// prizes as numbers.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

// The leaderboards of a competition.
struct Lead final {
  struct Leaderboard final {
    struct Prize final {
      int32_t prize_rank = 0;
      int32_t prize_cash = 0;
      int32_t prize_coins = 0;
      Text name = "";
      int32_t min_rank = 0;
      int32_t max_rank = 0;
      Text min_rank_value_type = "";
      Text max_rank_value_type = "";
      int32_t prize_group_id = 0;
      Text rewards = "";
      UndeclaredFields undeclared;

      FIELD_NUMBERS((1, prize_rank), (2, prize_cash), (3, prize_coins), (4, name), (5, min_rank),
                    (6, max_rank), (7, min_rank_value_type), (8, max_rank_value_type), (9, prize_group_id),
                    (10, rewards))
    };

    struct Ranking final {
      Text name = "";
      Text playerId = "";
      Text stars = "";
      Text country = "";
      Text score = "";
      int32_t leaderboardIndex = 0;
      Text imageUrl = "";
      Text score2 = "";
      Text scoreComposit = "";
      Text replayId = "";
      Text replayLikes = "";
      Text rank2 = "";
      UndeclaredFields undeclared;

      FIELD_NUMBERS((1, name), (2, playerId), (3, stars), (4, country), (5, score), (6, leaderboardIndex),
                    (7, imageUrl), (8, score2), (9, scoreComposit), (10, replayId), (11, replayLikes),
                    (20, rank2))
    };

    Text name = "";
    List<Ranking> rankings = Empty;
    Nested<Ranking> player;
    List<Prize> prizes = Empty;
    Nested<Prize> winnings;
    int32_t totalInLead = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, name), (2, rankings), (3, player), (4, prizes), (5, winnings), (6, totalInLead))
  };

  struct SegmentedLeaderboard final {
    struct RankRange final {
      // Not used by any other record.
      struct Prizes final {
        int32_t gets_coins = 0;
        int32_t gest_cash = 0;
        UndeclaredFields undeclared;

        FIELD_NUMBERS((1, gets_coins), (2, gest_cash))
      };

      Text name = "";
      Nested<Leaderboard::Prize> prizes;
      List<Leaderboard::Ranking> players = Empty;
      UndeclaredFields undeclared;

      FIELD_NUMBERS((1, name), (2, prizes), (3, players))
    };

    Text name = "";
    int32_t priority = 0;
    List<RankRange> rankRange = Empty;
    Nested<Leaderboard::Ranking> player;
    Nested<Leaderboard::Prize> winnings;
    int32_t totalInLead = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, name), (2, priority), (3, rankRange), (4, player), (5, winnings), (6, totalInLead))
  };

  int32_t competitionIndex = 0;
  List<Leaderboard> leaderboards = Empty;
  int64_t compEndTimestamp = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, competitionIndex), (2, leaderboards), (3, compEndTimestamp))
};

// The same, but some leaderboards are divided into ranges of ranks.
struct CombinationLeads final {
  int32_t competitionIndex = 0;
  List<Lead::SegmentedLeaderboard> segmentedLeaderboards = Empty;
  List<Lead::Leaderboard> nonSegmentedLeaderboards = Empty;
  int64_t compEndTimestamp = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, competitionIndex), (2, segmentedLeaderboards), (3, nonSegmentedLeaderboards),
                (4, compEndTimestamp))
};

// The competition that is running.
struct CompetitionMessage final {
  int32_t competitionIndex = 0;
  int64_t compEndTimestamp = 0;  // seconds until its end, counted from the answer
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, competitionIndex, Always), (3, compEndTimestamp, Always))
};

// The leaderboards of an online event.
struct EventLeads final {
  int32_t competitionIndex = 0;
  int64_t endTimestamp = 0;
  int64_t startTimestamp = 0;
  List<Lead::SegmentedLeaderboard> segmentedLeaderboards = Empty;
  List<Lead::Leaderboard> nonSegmentedLeaderboards = Empty;
  Text eventId = "";
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, competitionIndex), (2, endTimestamp), (3, startTimestamp), (4, segmentedLeaderboards),
                (5, nonSegmentedLeaderboards), (6, eventId))
};

// The changes caused by a new score.
struct UpdateLeadResponse final {
  struct LeaderboardUpdate final {
    struct Prize final {
      int32_t prize_rank = 0;
      int32_t prize_cash = 0;
      int32_t prize_coins = 0;
      Text name = "";
      int32_t min_rank = 0;
      int32_t max_rank = 0;
      Text min_rank_value_type = "";
      Text max_rank_value_type = "";
      int32_t prize_group_id = 0;
      Text rewards = "";
      UndeclaredFields undeclared;

      FIELD_NUMBERS((1, prize_rank), (2, prize_cash), (3, prize_coins), (4, name), (5, min_rank),
                    (6, max_rank), (7, min_rank_value_type), (8, max_rank_value_type), (9, prize_group_id),
                    (10, rewards))
    };

    // Like Lead::Leaderboard::Ranking, but with different scores.
    struct Ranking final {
      Text name = "";
      Text playerId = "";
      Text stars = "";
      Text country = "";
      Text score1 = "";
      int32_t leaderboardIndex = 0;
      Text imageUrl = "";
      Text score2 = "";
      Text score = "";
      UndeclaredFields undeclared;

      FIELD_NUMBERS((1, name), (2, playerId), (3, stars), (4, country), (5, score1), (6, leaderboardIndex),
                    (7, imageUrl), (8, score2), (9, score))
    };

    Text name = "";
    Nested<Ranking> player;
    Nested<Prize> winnings;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, name), (2, player), (3, winnings))
  };

  int32_t responseCode = 0;
  List<LeaderboardUpdate> updatedLeaderboards = Empty;
  List<LeaderboardUpdate> lastPlaces = Empty;
  bool shouldUploadReplay = false;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, responseCode), (2, updatedLeaderboards), (3, lastPlaces), (4, shouldUploadReplay))
};

}  // namespace ProtoModels
