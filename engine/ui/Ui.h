// The widgets that content can name.
#pragma once

namespace engine {

void RegisterUi();

}  // namespace engine
