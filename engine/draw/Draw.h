// Registers the classes of this folder that content can name.
#pragma once

namespace engine {

void RegisterDraw();

}  // namespace engine
