// Positions of players in the competitions. The request contains only the players' ids; the answer has the
// other fields.
#pragma once

#include "game/models/Leaderboards.h"
#include "game/models/Record.h"

namespace ProtoModels {

struct PlayerPositions final {
  struct PlayerPosition final {
    // A place in one leaderboard.
    struct LeadPosition final {
      Text leadName = "";
      Nested<Lead::Leaderboard::Prize> prize;
      int32_t leaderboardIndex = 0;
      int32_t totalInLead = 0;
      UndeclaredFields undeclared;

      FIELD_NUMBERS((1, leadName), (2, prize), (4, leaderboardIndex), (5, totalInLead))
    };

    Text name = "";
    Text playerId = "";
    Text stars = "";
    Text country = "";
    Text imageUrl = "";
    Text score = "";
    List<LeadPosition> leadPositions = Empty;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, name), (2, playerId), (3, stars), (4, country), (5, imageUrl), (6, score),
                  (7, leadPositions))
  };

  List<PlayerPosition> players = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, players))
};

}  // namespace ProtoModels
