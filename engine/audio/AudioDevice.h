// The sound card. Without one there is no sound, and everything else works as usual.
#pragma once

#include <memory>

#include "engine/audio/AudioClip.h"

namespace engine {

// One sound that is being played.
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

  // Plays a clip from the given second on. nullptr without a device, or if too many sounds play already.
  static std::unique_ptr<Voice> Play(AudioClip& clip, bool loop, float gain, float pitch, double from = 0);
};

}  // namespace engine
