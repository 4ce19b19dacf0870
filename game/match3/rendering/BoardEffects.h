// Registers the components of the board's effects that content can name.
#pragma once

namespace QvMatch3 {

void RegisterBoardEffects();

}  // namespace QvMatch3
