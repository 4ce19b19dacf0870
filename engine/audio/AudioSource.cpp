#include "engine/audio/AudioSource.h"

#include <utility>

#include "engine/base/Clock.h"

namespace engine {

void AudioSource::Play() {
  Stop();
  if (!clip || !enabled()) return;
  position_ = std::exchange(nextBegin_, 0);
  voice_ = AudioDevice::Play(*clip, loop, Gain(), pitch, position_);
  startFrame_ = Clock::Frame();
  playing_ = true;
}

void AudioSource::Stop() {
  position_ = position();
  voice_ = nullptr;
  playing_ = false;
}

bool AudioSource::isPlaying() const {
  return playing_ && clip && (loop || position_ < clip->length());
}

void AudioSource::OnEnabled() {
  if (playOnEnable) Play();
}

void AudioSource::OnFrame() {
  if (!playing_) return;
  if (startFrame_ != Clock::Frame()) position_ += Clock::UnscaledFrameTime() * pitch;
  if (loop && clip && position_ > clip->length()) position_ -= clip->length();
  playing_ = isPlaying();
  if (!voice_ || !playing_) return;  // the device plays its last samples to the end
  voice_->Set(Gain(), pitch);
  voice_->Update();
}

void AudioSource::OnAppPaused(bool paused) {
  if (voice_) voice_->Pause(paused);
}

}  // namespace engine
