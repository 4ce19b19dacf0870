// Achievements, trainings and looks in the player's document.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct AchivementDAO final {
  int32_t numStepsCompleted = 0;
  int32_t numStepsReported = 0;
  Text name;
  int32_t numStepsSync = 0;
  int32_t numTimesCompleted = 0;

  FIELD_NUMBERS((1, numStepsCompleted), (2, numStepsReported), (3, name), (4, numStepsSync),
                (5, numTimesCompleted))
};

struct AchivementsDAO final {
  List<AchivementDAO> achivements;

  FIELD_NUMBERS((1, achivements))
};

struct ActiveTraining final {
  int32_t id = 0;
  int64_t startTime = 0;

  FIELD_NUMBERS((1, id), (2, startTime))
};

struct CharacterLookProperty final {
  int32_t type = 0;         // which part of the look
  int32_t activeIndex = 0;  // the chosen variant of it

  FIELD_NUMBERS((1, type), (2, activeIndex))
};

}  // namespace ProtoModels
