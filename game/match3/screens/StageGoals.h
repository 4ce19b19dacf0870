// The goals of a stage that hasn't been started. If it has several boards, goals for the same pieces are
// added up.
#pragma once

#include "game/match3/stages/Match3StagesDB.h"

namespace QvMatch3 {

std::vector<GoalConfig> GoalsOf(const Match3StagesDB::Stage& stage);  // each with its count

}  // namespace QvMatch3
