#include "engine/audio/Audio.h"

#include "engine/audio/AudioSource.h"

namespace engine {

void RegisterAudio() {
  Register<AudioMixer>();
  Register<AudioSource>();
}

}  // namespace engine
