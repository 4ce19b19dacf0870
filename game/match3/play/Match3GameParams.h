// The parameters of a stage, the same for each of its boards. Together with the levels, the tuning, the times
// of the steps and the player's moves, they determine the whole game.
#pragma once

#include <vector>

#include "engine/base/Fields.h"
#include "game/match3/kinds/ChipType.h"

namespace QvMatch3 {

struct Match3GameParams {
  std::vector<ChipType> activeBoosters;  // placed on the first board that allows them
  int giftBoosterLevel = 0;              // above 0 the boosters wait until the gift has been shown

  bool setRandomSeed = false;  // if false, the game screen chooses a seed
  int randomSeed = 0;

  bool startsWhenAsked = false;  // each board waits until it is on the screen
  bool isAuthorPlaying = false;  // the tuning's features for authors are on

  int iterations = 1;   // steps in a frame, at least one
  float timeScale = 1;  // the time of a step is that of its frame, multiplied by this

  bool isAIPlayer = false;      // the automatic player makes the moves, and can't lose
  int aiMovesNoticed = 0;       // how many moves it considers, chosen at random; 0 for all
  bool isAIDebug = false;       // logs the moves that it chose from
  bool isHudDissabled = false;  // no score, and no news except how the game ends
  bool disableParticles = false;

  FIELDS(activeBoosters, giftBoosterLevel, setRandomSeed, randomSeed, startsWhenAsked, isAuthorPlaying,
         iterations, timeScale, isAIPlayer, aiMovesNoticed, isAIDebug, isHudDissabled, disableParticles)
};

}  // namespace QvMatch3
