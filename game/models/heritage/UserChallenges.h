// Challenges that players made for each other, with their leaderboards.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

// A short entry, with numbers where UserChallengeDetails::userchallengeleaderboard has texts.
struct userchallengeleaderboard final {
  int64_t player_id = 0;
  int64_t score = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, player_id), (2, score))
};

// Declares no field of its own, and keeps all that it is sent.
struct UserChallengeDetails final {
  struct PlayerInfo final {
    Text player_name = "";
    Text imageUrl = "";
    int64_t score1 = 0;
    float score2 = 0;
    Text player_flag = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, player_name), (2, imageUrl), (3, score1), (4, score2), (6, player_flag))
  };

  struct userchallengeleaderboard final {
    Text player_id = "";
    float score = 0;
    Nested<PlayerInfo> playerinfo;
    Text replayFile = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, player_id), (2, score), (3, playerinfo), (4, replayFile))
  };

  struct UserChallengeBody final {
    Text app = "";
    int64_t creator = 0;
    int64_t difficulty_rating = 0;
    int64_t likes = 0;
    int64_t dislikes = 0;
    int64_t download_count = 0;
    Text title = "";
    Text description = "";
    int64_t created_date = 0;
    Text challengefile_url = "";
    Text screenshot_url = "";
    Text verifyreplay = "";
    Text verifylevel = "";
    List<userchallengeleaderboard> leaderboards = Empty;
    int64_t challenge_id = 0;
    Text name = "";
    Text stage_id = "";
    Text creator_name = "";
    Text creator_avatar_url = "";
    Text creator_country = "";
    int64_t status = 0;
    Text image_format = "";
    int64_t difficulty_ratings_count = 0;
    int64_t difficulty_rating_long = 0;
    int32_t max_leaderboard_entries = 0;
    int32_t max_challenge_score = 0;
    Text version = "";
    Text screenshot_url_shareable = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, app), (2, creator), (3, difficulty_rating), (4, likes), (5, dislikes),
                  (6, download_count), (7, title), (8, description), (9, created_date),
                  (10, challengefile_url), (11, screenshot_url), (12, verifyreplay), (13, verifylevel),
                  (14, leaderboards), (15, challenge_id), (16, name), (17, stage_id), (18, creator_name),
                  (19, creator_avatar_url), (20, creator_country), (21, status), (22, image_format),
                  (23, difficulty_ratings_count), (24, difficulty_rating_long), (25, max_leaderboard_entries),
                  (26, max_challenge_score), (27, version), (28, screenshot_url_shareable))
  };

  UndeclaredFields undeclared;

  FIELD_NUMBERS()
};

struct UserChallengeList final {
  List<UserChallengeDetails::UserChallengeBody> challenges = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, challenges))
};

struct UserChallengeLeaderboardResponse final {
  List<userchallengeleaderboard> leaderboards = Empty;
  int32_t responseCode = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, leaderboards), (2, responseCode))
};

struct LeaderboardUpdateResponse final {
  List<UserChallengeDetails::userchallengeleaderboard> leaderboards = Empty;
  int32_t responseCode = 0;
  bool shouldUploadReplay = false;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, leaderboards), (2, responseCode), (3, shouldUploadReplay))
};

}  // namespace ProtoModels
