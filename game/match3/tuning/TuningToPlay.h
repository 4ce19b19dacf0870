// The tuning that a game can be started with.
#pragma once

#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

// The tuning in use now, or the default one if that lacks values that a board needs. Null if the default one
// is incomplete, too: then no game can be started. Missing values are logged.
const Match3Settings* TuningToPlay();

}  // namespace QvMatch3
