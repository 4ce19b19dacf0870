// The sound card. A machine without one is a normal case: then nothing is heard, and all else goes on as
// ever.
#pragma once

#include <memory>

#include "engine/audio/AudioClip.h"

namespace engine {

// One sound on its way to the ear.
class Voice {
 public:
  virtual ~Voice() = default;

  virtual void Set(float gain, float pitch) = 0;
  virtual void Pause(bool paused) = 0;
  virtual void Update() = 0;            // keeps a long sound supplied
  virtual double Position() const = 0;  // seconds of the clip
};

class AudioDevice {
 public:
  explicit AudioDevice(bool heard = true);
  AudioDevice(const AudioDevice&) = delete;
  ~AudioDevice();

  // Starts playing, from so many seconds on. None without a device, and when too much plays already.
  static std::unique_ptr<Voice> Play(AudioClip& clip, bool loop, float gain, float pitch, double from = 0);
};

}  // namespace engine
