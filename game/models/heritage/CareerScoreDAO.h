// Scores of a career by stage, section, name and variant, and of its side quests.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct SideQuestsDAO;

struct CareerScoreDAO final {
  struct StageChallenge final {
    Text id;
    bool isCompleted = false;
    int32_t progressInt = 0;

    FIELD_NUMBERS((1, id), (2, isCompleted), (3, progressInt))
  };

  struct StageStats final {
    int32_t timesPlayed = 0;
    int32_t timesPlayedSinceScoreIncrease = 0;
    int32_t totalCashSpent = 0;

    FIELD_NUMBERS((1, timesPlayed), (2, timesPlayedSinceScoreIncrease), (3, totalCashSpent))
  };

  struct StageScore final {
    Text name;
    float score = 0;
    int32_t stars = 0;
    int64_t timestamp = 0;
    int32_t points = 0;
    float secondsPlayed = 0;
    int32_t bestPosition = 0;
    bool isBestPositionSet = false;
    List<StageChallenge> challenges;
    Nested<StageStats> stats;
    int32_t stars2 = 0;
    int32_t boxesWon = 0;

    FIELD_NUMBERS((1, name), (2, score), (3, stars), (4, timestamp), (5, points), (6, secondsPlayed),
                  (7, bestPosition), (8, isBestPositionSet), (9, challenges), (10, stats), (11, stars2),
                  (12, boxesWon))
  };

  struct ProgressForName final {
    Text name;
    List<StageScore> stageScores;

    FIELD_NUMBERS((1, name), (2, stageScores))
  };

  struct StageData final {
    Text idString;
    int32_t idInt = 0;
    bool isPassed = false;

    FIELD_NUMBERS((1, idString), (2, idInt), (3, isPassed))
  };

  struct SectionRoomData final {
    Text idString;
    int32_t idInt = 0;
    List<StageData> stageData;

    FIELD_NUMBERS((1, idString), (2, idInt), (3, stageData))
  };

  struct SectionData final {
    Text idString;
    int32_t idInt = 0;
    List<SectionRoomData> sectionRooms;

    FIELD_NUMBERS((1, idString), (2, idInt), (3, sectionRooms))
  };

  struct VariantStages final {
    struct StageOption final {
      int32_t chosenVariant = 0;
      int32_t index = 0;
      bool isVariantChosen = false;

      FIELD_NUMBERS((1, chosenVariant), (2, index), (3, isVariantChosen))
    };

    struct Stage final {
      int32_t chosenVariant = 0;
      int32_t index = 0;
      bool isVariantChosen = false;
      List<StageOption> options;

      FIELD_NUMBERS((1, chosenVariant), (2, index), (3, isVariantChosen), (4, options))
    };

    int32_t maxStageReached = 0;
    List<Stage> stages;

    FIELD_NUMBERS((1, maxStageReached), (2, stages))
  };

  List<StageScore> stageScores;
  int32_t maxStageReached = 0;
  List<SectionData> sections;
  List<ProgressForName> stageScoresForName;
  Nested<VariantStages> variantStages;
  Nested<SideQuestsDAO> sideQuestsDAO;

  FIELD_NUMBERS((1, stageScores), (2, maxStageReached), (3, sections), (4, stageScoresForName),
                (5, variantStages), (6, sideQuestsDAO))
};

struct SideQuestsDAO final {
  struct StageData final {
    Text stageId;
    int32_t stars = 0;
    int64_t firstPlayedTimestamp = 0;
    int32_t points = 0;
    float secondsPlayed = 0;
    Nested<CareerScoreDAO::StageStats> stats;
    int64_t lastPlayedTimestamp = 0;
    bool isBoxOpened = false;
    List<CareerScoreDAO::StageChallenge> challenges;

    FIELD_NUMBERS((1, stageId), (3, stars), (4, firstPlayedTimestamp), (5, points), (6, secondsPlayed),
                  (10, stats), (12, lastPlayedTimestamp), (13, isBoxOpened), (14, challenges))
  };

  struct SideQuestData final {
    Text sideQuestId;
    List<StageData> stages;

    FIELD_NUMBERS((1, sideQuestId), (2, stages))
  };

  List<SideQuestData> sideQuests;

  FIELD_NUMBERS((1, sideQuests))
};

}  // namespace ProtoModels
