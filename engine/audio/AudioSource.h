// Plays a sound. Whether it is playing is derived from the clock and the clip's length, so the answer is also
// right without a sound device.
#pragma once

#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioMixer.h"
#include "engine/scene/Component.h"

namespace engine {

class AudioSource : public Component {
 public:
  Ref<AudioClip> clip;
  bool loop = false;
  bool playOnEnable = false;
  float pitch = 1;
  float volume = 1;  // 0 to 1
  Ref<AudioMixer> mixer;
  std::string group;  // of the mixer
  float fade = 1;     // a factor of the volume, for fading by code

  void Play();  // from the beginning
  void Stop();
  bool isPlaying() const;

  // Seconds of the clip; kept after a stop. A long frame delays the clock, but not a loop on the device.
  double position() const { return loop && voice_ ? voice_->Position() : position_; }
  void BeginAt(double seconds) { nextBegin_ = seconds; }  // for the next Play alone

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { Stop(); }
  void OnAppPaused(bool paused) override;

  HANDLERS(Play, Stop)
  FIELDS(clip, loop, playOnEnable, pitch, volume, mixer, group)

 private:
  std::unique_ptr<Voice> voice_;
  double position_ = 0, nextBegin_ = 0;
  int64_t startFrame_ = 0;
  bool playing_ = false;

  float Gain() const { return volume * fade * (mixer ? mixer->Gain(group) : 1); }
};

}  // namespace engine
