#include "engine/audio/AudioDevice.h"

#include <AL/al.h>
#include <AL/alc.h>

#include <array>
#include <map>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace engine {
namespace {

constexpr float longSound = 6;      // seconds; longer ones are decoded as they play
constexpr int partsAhead = 4;       // of a long sound
constexpr float partLength = 0.3f;  // seconds: a frame may take that long, three times over

struct State {
  bool on = false;
  std::map<const AudioClip*, ALuint> buffers;  // of short sounds
};

Static<State> state;

ALenum FormatOf(const AudioClip& clip) { return clip.channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16; }

void Fill(ALuint buffer, const AudioClip& clip, const int16_t* samples, size_t count) {
  alBufferData(buffer, FormatOf(clip), samples, static_cast<ALsizei>(count * sizeof *samples), clip.rate());
}

class AlVoice : public Voice {
 public:
  explicit AlVoice(ALuint source) : source_(source) { alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE); }
  ~AlVoice() override {
    if (!state->on) return;
    alSourceStop(source_);
    alSourcei(source_, AL_BUFFER, 0);
    alDeleteSources(1, &source_);
  }

  void Set(float gain, float pitch) override {
    alSourcef(source_, AL_GAIN, gain);
    alSourcef(source_, AL_PITCH, pitch);
  }
  void Pause(bool paused) override { paused ? alSourcePause(source_) : alSourcePlay(source_); }
  void Update() override {}

 protected:
  ALuint source_;
};

class ShortVoice final : public AlVoice {
 public:
  ShortVoice(ALuint source, const AudioClip& clip, bool loop) : AlVoice(source) {
    ALuint& buffer = state->buffers[&clip];
    if (!buffer) {
      alGenBuffers(1, &buffer);
      Fill(buffer, clip, clip.Samples().data(), clip.Samples().size());
    }
    alSourcei(source, AL_BUFFER, static_cast<ALint>(buffer));
    alSourcei(source, AL_LOOPING, loop);
    alSourcePlay(source);
  }
};

class LongVoice final : public AlVoice {
 public:
  LongVoice(ALuint source, AudioClip& clip, bool loop) : AlVoice(source), clip_(&clip), stream_(clip), loop_(loop) {
    alGenBuffers(partsAhead, parts_.data());
    for (ALuint part : parts_) Supply(part);
    alSourcePlay(source);
  }
  ~LongVoice() override {
    if (!state->on) return;
    alSourceStop(source_);
    alSourcei(source_, AL_BUFFER, 0);
    alDeleteBuffers(partsAhead, parts_.data());
  }

  void Pause(bool paused) override {
    paused_ = paused;
    AlVoice::Pause(paused);
  }

  void Update() override {
    if (paused_) return;
    ALint played = 0, playing = 0;
    alGetSourcei(source_, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0; --played) {
      ALuint part = 0;
      alSourceUnqueueBuffers(source_, 1, &part);
      Supply(part);
    }
    alGetSourcei(source_, AL_SOURCE_STATE, &playing);
    if (playing != AL_PLAYING && !ended_) alSourcePlay(source_);  // a very long frame let it run dry
  }

 private:
  Ref<AudioClip> clip_;
  AudioClip::Stream stream_;
  bool loop_, paused_ = false, ended_ = false;
  std::array<ALuint, partsAhead> parts_{};

  void Supply(ALuint part) {
    if (!clip_ || ended_) return;
    auto frames = static_cast<size_t>(partLength * static_cast<float>(clip_->rate()));
    std::vector<int16_t> samples(frames * clip_->channels());
    size_t count = stream_.Read(samples, loop_);
    ended_ = count < samples.size();
    if (count == 0) return;
    Fill(part, *clip_, samples.data(), count);
    alSourceQueueBuffers(source_, 1, &part);
  }
};

}  // namespace

AudioDevice::AudioDevice(bool heard) {
  if (!heard) return;
  ALCdevice* device = alcOpenDevice(nullptr);
  ALCcontext* context = device ? alcCreateContext(device, nullptr) : nullptr;
  device_ = device;
  context_ = context;
  state->on = context && alcMakeContextCurrent(context);
  if (!state->on) Log::Info("there is no sound device: the game plays silently");
}

AudioDevice::~AudioDevice() {
  if (std::exchange(state->on, false)) {
    for (auto& [clip, buffer] : state->buffers) alDeleteBuffers(1, &buffer);
    state->buffers.clear();
    alcMakeContextCurrent(nullptr);
  }
  if (context_) alcDestroyContext(static_cast<ALCcontext*>(context_));
  if (device_) alcCloseDevice(static_cast<ALCdevice*>(device_));
}

std::unique_ptr<Voice> AudioDevice::Play(AudioClip& clip, bool loop, float gain, float pitch) {
  if (!state->on) return nullptr;
  ALuint source = 0;
  alGetError();
  alGenSources(1, &source);
  if (alGetError() != AL_NO_ERROR) return nullptr;
  alSourcef(source, AL_GAIN, gain);
  alSourcef(source, AL_PITCH, pitch);
  if (clip.length() > longSound) return std::make_unique<LongVoice>(source, clip, loop);
  return std::make_unique<ShortVoice>(source, clip, loop);
}

}  // namespace engine
