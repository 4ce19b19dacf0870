// Returns the fingers on a board as its rules need them, with places in cells.
#pragma once

#include "game/core/InputHandler.h"
#include "game/match3/input/Finger.h"
#include "game/match3/rendering/BoardView.h"

namespace QvMatch3 {

Fingers FingersOn(const BoardView& view, const InputHandler& surface);

}  // namespace QvMatch3
