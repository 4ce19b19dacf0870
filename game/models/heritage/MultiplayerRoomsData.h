// Multiplayer rooms in the player's document: games, winnings, and the sponsorships with their tasks.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct MultiplayerRoomsData final {
  struct MultiplayerRoomData final {
    struct RoomSponsorship final {
      struct Sponsorship final {
        struct Reward final {
          enum class Type : int32_t { coins, qvdollars, Last = qvdollars };

          Type type = Type::coins;
          int32_t cost = 0;

          FIELD_NUMBERS((1, type), (2, cost))
        };

        struct Task final {
          enum class Type : int32_t { Win, Finish, Trickshot, Base, Last = Base };

          Type type = Type::Win;
          int32_t count = 0;
          int32_t countAchieved = 0;
          Nested<Reward> reward;
          bool isRewardClaimed = false;
          Text taskId;
          bool isTaskCompleted = false;

          FIELD_NUMBERS((1, type), (2, count), (3, countAchieved), (4, reward), (5, isRewardClaimed),
                        (6, taskId), (7, isTaskCompleted))
        };

        Nested<Reward> reward;
        List<Task> tasks;
        Text cueName;
        bool isClaimed = false;
        int64_t currentUpdateIteration = 0;

        FIELD_NUMBERS((1, reward), (2, tasks), (3, cueName), (4, isClaimed), (5, currentUpdateIteration))
      };

      List<Sponsorship> sponsorships;
      int64_t timeOfLastUpdate = 0;
      int64_t currentUpdateIteration = 0;

      FIELD_NUMBERS((1, sponsorships), (2, timeOfLastUpdate), (3, currentUpdateIteration))
    };

    int32_t roomType = 0;
    Text roomName;
    int32_t timesPlayed = 0;
    bool seenUnlocked = false;
    int64_t totalCashWon = 0;
    int32_t wonGames = 0;
    int32_t wonGamesInRow = 0;
    Nested<RoomSponsorship> roomSponsorship;

    FIELD_NUMBERS((1, roomType), (2, roomName), (3, timesPlayed), (4, seenUnlocked), (5, totalCashWon),
                  (6, wonGames), (7, wonGamesInRow), (8, roomSponsorship))
  };

  List<MultiplayerRoomData> rooms;

  FIELD_NUMBERS((1, rooms))
};

}  // namespace ProtoModels
