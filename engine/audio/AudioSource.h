// Plays a sound. Whether it is playing follows from the clock and the clip's length, so it is right where
// nothing can be heard, too.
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
  float fade = 1;     // of its volume: for whoever fades it

  void Play();  // from the beginning
  void Stop();
  bool isPlaying() const;

  // Seconds of the clip; stays when it stops. A long frame holds up the clock, not what a device loops.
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
