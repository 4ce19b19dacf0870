// What a stage wants before it is played. On a stage of several boards, goals that count the same things are
// one.
#pragma once

#include "game/match3/stages/Match3StagesDB.h"

namespace QvMatch3 {

std::vector<GoalConfig> GoalsOf(const Match3StagesDB::Stage& stage);  // each with its count

}  // namespace QvMatch3
