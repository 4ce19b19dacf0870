// The soft pieces, frames, floors, covers and strips that a board's template can name.
#pragma once

namespace QvMatch3 {

void RegisterBoardMeshes();

}  // namespace QvMatch3
