// Recorded shots, and how players rated them.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct PlayerSkillDataDB final {
  struct Vector3 final {
    float x = 0;
    float y = 0;
    float z = 0;

    FIELD_NUMBERS((1, x), (2, y), (3, z))
  };

  struct Shot final {
    Nested<Vector3> pocketOpeningPosition;
    Nested<Vector3> cuePosition;
    Nested<Vector3> objectPosition;
    double pocketOrthoDistance = 0;
    double visualPocketOrthoDistance = 0;
    Text id;
    Nested<Vector3> pocketFwd;

    FIELD_NUMBERS((1, pocketOpeningPosition), (2, cuePosition), (3, objectPosition), (4, pocketOrthoDistance),
                  (5, visualPocketOrthoDistance), (6, id), (7, pocketFwd))
  };

  List<Shot> shots;

  FIELD_NUMBERS((1, shots))
};

struct UserShotReviews final {
  struct UserShotReview final {
    Nested<PlayerSkillDataDB::Shot> shot;
    int32_t userRating = 0;

    FIELD_NUMBERS((1, shot), (2, userRating))
  };

  List<UserShotReview> shotReviews;

  FIELD_NUMBERS((1, shotReviews))
};

}  // namespace ProtoModels
