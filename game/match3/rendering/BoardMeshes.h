// Registers the soft pieces, frames, floors and covers that a board's template can name.
#pragma once

namespace QvMatch3 {

void RegisterBoardMeshes();

}  // namespace QvMatch3
