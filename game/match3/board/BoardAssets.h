// The assets of the board that content can name.
#pragma once

namespace QvMatch3 {

void RegisterBoardAssets();

}  // namespace QvMatch3
