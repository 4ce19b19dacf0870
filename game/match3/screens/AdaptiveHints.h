// An experiment: in later stages hints come sooner, and are better ones, the fewer times a stage was tried.
#pragma once

#include "game/match3/stages/Match3StagesDB.h"

namespace QvMatch3 {

// For the level as it is played now. Asked before the new try is counted.
void AdaptHints(LevelDefinition& level, const Match3StagesDB::Stage& stage);

// Whether the experiment runs. Without a choice it does not.
void LetAdaptHints(bool (*isOn)());
bool AreHintsAdapted();

}  // namespace QvMatch3
