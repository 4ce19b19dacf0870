// Registers the components of the level editor that content can name.
#pragma once

namespace QvMatch3 {

void RegisterEditor();

}  // namespace QvMatch3
