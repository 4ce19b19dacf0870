// Registers the board's assets, so that content can refer to them.
#pragma once

namespace QvMatch3 {

void RegisterBoardAssets();

}  // namespace QvMatch3
