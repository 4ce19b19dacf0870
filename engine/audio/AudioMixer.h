// Groups of sounds whose loudness is set together, by named volumes in decibels: 0 is as recorded, -80 is
// silence.
#pragma once

#include "engine/base/Assets.h"

namespace engine {

class AudioMixer : public Asset {
 public:
  static constexpr float silence = -80;

  struct Group {
    std::string name;
    std::string parameter;  // the name by which its volume is set
    float volume = 0;

    FIELDS(name, parameter, volume)
  };

  std::vector<Group> groups;

  void Set(std::string_view parameter, float decibels);  // ignores unknown names
  float Get(std::string_view parameter) const;
  float Gain(std::string_view group) const;  // the factor for the samples

  FIELDS(groups)
};

}  // namespace engine
