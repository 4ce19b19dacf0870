// What content can name of this folder.
#pragma once

namespace engine {

void RegisterModels();

}  // namespace engine
