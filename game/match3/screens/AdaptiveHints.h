// Adapts a level's hints to the stage in which it is played.
#pragma once

#include "game/match3/stages/Match3StagesDB.h"

namespace QvMatch3 {

// In a hard stage hints come later, unless the level sets their timing itself.
void SlowHintsWhereHard(LevelDefinition& level, const Match3StagesDB::Stage& stage);

// An experiment: in later stages, the fewer times a stage was tried, the sooner hints come, and the better
// they are. Changes the level for the current try. Call it before that try is counted.
void AdaptHints(LevelDefinition& level, const Match3StagesDB::Stage& stage);

// Sets the function that tells whether the experiment runs. By default it doesn't.
void LetAdaptHints(bool (*isOn)());
bool AreHintsAdapted();

}  // namespace QvMatch3
