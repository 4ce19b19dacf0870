// Parameters for starting a stage on the screen: its boards, its boosters, and which stage it is.
#pragma once

#include <vector>

#include "game/match3/play/Match3GameListener.h"
#include "game/match3/play/Match3GameParams.h"
#include "game/match3/stages/Match3StagesDB.h"

namespace QvMatch3 {

struct StageParams {
  Match3GameParams game;  // its boosters are set from activeBoosters

  std::vector<const LevelDefinition*> levels;  // one for each board, at least one
  std::vector<BoosterConfig> activeBoosters;   // chosen or given
  std::vector<BoosterConfig> boughtBoosters;   // those activeBoosters that are taken from the inventory

  Match3StagesDB::Stage* stage = nullptr;  // null for a level by itself
  int levelIndex = 0;                      // the stage's index, from 0
  Match3GameListener* listener = nullptr;
  bool costsLife = false;  // unless it is won; the caller takes the life and gives it back
  bool disableBackground = false;
};

}  // namespace QvMatch3
