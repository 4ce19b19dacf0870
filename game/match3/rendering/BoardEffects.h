// What content can name of the board's effects.
#pragma once

namespace QvMatch3 {

void RegisterBoardEffects();

}  // namespace QvMatch3
