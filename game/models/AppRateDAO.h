// Whether and when the player was asked to rate the game, and the answers: the document "internalRB.byte".
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

struct AppRateDAO final {
  int64_t timestampWhenAskedForRate = 0;  // local ticks of 100 ns; 0 for never
  int32_t playerGamesSinceLastRate = 0;
  int32_t timesRateShown = 0;
  bool isUserEnjoying = false;
  bool userRatedApp = false;
  int32_t stagesPassedSinceLastRate = 0;  // all stages passed when it was last shown, despite the name
  int32_t multiplayerGamesSinceLastRate = 0;
  bool userDoesNotLikeApp = false;

  FIELD_NUMBERS((1, timestampWhenAskedForRate), (2, playerGamesSinceLastRate), (3, timesRateShown),
                (4, isUserEnjoying), (5, userRatedApp), (6, stagesPassedSinceLastRate),
                (7, multiplayerGamesSinceLastRate), (8, userDoesNotLikeApp))
};

}  // namespace ProtoModels
