#include "engine/audio/AudioSource.h"

#include "engine/base/Clock.h"

namespace engine {

void AudioSource::Play() {
  Stop();
  if (!clip || !enabled()) return;
  voice_ = AudioDevice::Play(*clip, loop, Gain(), pitch);
  position_ = 0;
  playing_ = true;
}

void AudioSource::Stop() {
  voice_ = nullptr;
  playing_ = false;
}

bool AudioSource::isPlaying() const { return playing_ && clip && (loop || position_ < clip->length()); }

void AudioSource::OnEnabled() {
  if (playOnEnable) Play();
}

void AudioSource::OnFrame() {
  if (!playing_) return;
  position_ += Clock::UnscaledFrameTime() * pitch;
  if (!isPlaying()) return Stop();
  if (!voice_) return;
  voice_->Set(Gain(), pitch);
  voice_->Update();
}

void AudioSource::OnAppPaused(bool paused) {
  if (voice_) voice_->Pause(paused);
}

}  // namespace engine
