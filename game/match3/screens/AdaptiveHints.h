// What the hints of a level owe to the stage in which it is played.
#pragma once

#include "game/match3/stages/Match3StagesDB.h"

namespace QvMatch3 {

// A level that says nothing about it leaves more time to think in a hard stage.
void SlowHintsWhereHard(LevelDefinition& level, const Match3StagesDB::Stage& stage);

// An experiment: in later stages hints come sooner, and are better ones, the fewer times a stage was tried.
// For the level as it is played now. Asked before the new try is counted.
void AdaptHints(LevelDefinition& level, const Match3StagesDB::Stage& stage);

// Whether the experiment runs. Without a choice it does not.
void LetAdaptHints(bool (*isOn)());
bool AreHintsAdapted();

}  // namespace QvMatch3
