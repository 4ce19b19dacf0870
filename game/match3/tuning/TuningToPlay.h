// The tuning that a game can be started with.
#pragma once

#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

// The one in force; where it lacks what a board needs to run, the usual one. None when that is missing, too:
// then no game can be started. The log tells what is lacking.
const Match3Settings* TuningToPlay();

}  // namespace QvMatch3
