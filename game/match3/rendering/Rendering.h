// Registers the components of a board's picture that content can name.
#pragma once

namespace QvMatch3 {

void RegisterRendering();

}  // namespace QvMatch3
