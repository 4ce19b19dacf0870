#include "engine/audio/AudioMixer.h"

#include <cmath>

namespace engine {

void AudioMixer::Set(std::string_view parameter, float decibels) {
  for (Group& group : groups) {
    if (group.parameter == parameter) group.volume = decibels;
  }
}

float AudioMixer::Get(std::string_view parameter) const {
  for (const Group& group : groups) {
    if (group.parameter == parameter) return group.volume;
  }
  return 0;
}

float AudioMixer::Gain(std::string_view name) const {
  for (const Group& group : groups) {
    if (group.name == name) return group.volume <= silence ? 0 : std::pow(10.0f, group.volume / 20);
  }
  return 1;
}

}  // namespace engine
