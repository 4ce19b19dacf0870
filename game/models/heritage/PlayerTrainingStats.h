// Training stages in the player's document, with their challenges and bonuses.
#pragma once

#include "game/models/Record.h"
#include "game/models/heritage/CareerScoreDAO.h"

namespace ProtoModels {

struct PlayerTrainingStats final {
  struct TrainingStage final {
    struct TrainingStatBonus final {
      int32_t statId = 0;
      float additionalStats = 0;
      int32_t numGamesPlayed = 0;
      int32_t gamesPlayedRangeMin = 0;
      int32_t gamesPlayedRangeMax = 0;

      FIELD_NUMBERS((1, statId), (2, additionalStats), (3, numGamesPlayed), (4, gamesPlayedRangeMin),
                    (5, gamesPlayedRangeMax))
    };

    // Not used by any other record.
    struct TrainingTask final {
      Text taskId;
      bool isComplete = false;
      List<TrainingStatBonus> bonuses;
      int32_t gamesRemaining = 0;

      FIELD_NUMBERS((1, taskId), (2, isComplete), (3, bonuses), (4, gamesRemaining))
    };

    Text trainingId;
    List<CareerScoreDAO::StageChallenge> challenges;
    int32_t maxStars = 0;
    bool isSeen = false;

    FIELD_NUMBERS((1, trainingId), (3, challenges), (4, maxStars), (5, isSeen))
  };

  List<TrainingStage> trainings;
  List<TrainingStage::TrainingStatBonus> bonuses;
  int32_t maxTrainingIndex = 0;
  int32_t currentTrainingIndex = 0;
  Text currentTrainingId;
  int32_t numGamesPlayedSinceLastGaveTraining = 0;
  int32_t openedCurrentChallengeTimes = 0;
  int32_t playedCurrentChallengeTimes = 0;

  FIELD_NUMBERS((1, trainings), (2, bonuses), (3, maxTrainingIndex), (4, currentTrainingIndex),
                (5, currentTrainingId), (6, numGamesPlayedSinceLastGaveTraining),
                (7, openedCurrentChallengeTimes), (8, playedCurrentChallengeTimes))
};

}  // namespace ProtoModels
