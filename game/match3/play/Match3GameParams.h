// What a stage is played with, the same for each of its boards. A game follows from these, its levels, its
// tuning, the times of its steps and the moves made in them.
#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "game/match3/kinds/ChipType.h"

namespace QvMatch3 {

struct Match3GameParams {
  std::vector<ChipType> activeBoosters;  // placed on the first board that allows it
  int giftBoosterLevel = 0;              // above 0 the boosters wait until the gift has been shown

  bool setRandomSeed = false;  // else whoever starts the stage takes one from the clock
  int randomSeed = 0;

  bool startsWhenAsked = false;  // each board: it has to come onto the screen first
  bool isAuthorPlaying = false;  // what the tuning has for authors alone holds

  int iterations = 1;   // steps in a frame, at least one
  float timeScale = 1;  // of a step's time to the frame's

  bool isAIPlayer = false;      // the automatic player makes the moves, and can't lose
  int aiMovesNoticed = 0;       // of all moves it notices so many, drawn at random; 0 for all
  bool isAIDebug = false;       // it tells what it chose from
  bool isHudDissabled = false;  // no sounds and no score
  bool disableParticles = false;

  FIELDS(activeBoosters, giftBoosterLevel, setRandomSeed, randomSeed, startsWhenAsked, isAuthorPlaying,
         iterations, timeScale, isAIPlayer, aiMovesNoticed, isAIDebug, isHudDissabled, disableParticles)
};

}  // namespace QvMatch3
