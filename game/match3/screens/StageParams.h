// What a stage on the screen is started with: what its boards are played with, and where it belongs.
#pragma once

#include <vector>

#include "game/match3/play/Match3GameListener.h"
#include "game/match3/play/Match3GameParams.h"
#include "game/match3/stages/Match3StagesDB.h"

namespace QvMatch3 {

struct StageParams {
  Match3GameParams game;  // its boosters follow from those below

  std::vector<const LevelDefinition*> levels;  // the stage's boards, one at least
  std::vector<BoosterConfig> activeBoosters;   // chosen or given
  std::vector<BoosterConfig> boughtBoosters;   // of them, those that the inventory pays for

  Match3StagesDB::Stage* stage = nullptr;  // none for a level by itself
  int levelIndex = 0;                      // the stage's, from 0
  Match3GameListener* listener = nullptr;
  bool costsLife = false;  // unless it is won; whoever starts it takes the life, and gives it back
  bool disableBackground = false;
};

}  // namespace QvMatch3
