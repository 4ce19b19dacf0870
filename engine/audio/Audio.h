// The sound components that content can name.
#pragma once

namespace engine {

void RegisterAudio();

}  // namespace engine
