#include "engine/audio/AudioDevice.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <alsa/asoundlib.h>

#include <array>
#include <cmath>
#include <cstdlib>
#include <future>
#include <map>

#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace engine {
namespace {

constexpr float longSound = 6;      // seconds; longer ones are decoded as they play
constexpr int partsAhead = 4;       // number of buffers that are filled in advance for a long sound
constexpr float partLength = 0.3f;  // seconds; so a frame may take three times as long

struct State {
  std::future<ALCcontext*> opening;  // until the first sound needs it
  bool on = false;
  std::map<const AudioClip*, ALuint> buffers;  // of short sounds
};

Static<State> state;

void Ignore(const char*, int, const char*, int, const char*, ...) {}

// On a machine without a sound card the libraries would print ten errors about it.
void QuietenLibraries() {
  snd_lib_error_set_handler(Ignore);
  setenv("ALSOFT_LOGLEVEL", "0", false);
}

ALCcontext* Open() {
  ALCdevice* device = alcOpenDevice(nullptr);
  ALCcontext* context = device ? alcCreateContext(device, nullptr) : nullptr;
  if (device && !context) alcCloseDevice(device);
  return context;
}

// Whether there is a sound device. Opening it takes the system up to a tenth of a second, and only the first
// sound waits for that.
bool IsOn() {
  if (state->opening.valid()) {
    ALCcontext* context = state->opening.get();
    state->on = context && alcMakeContextCurrent(context);
    if (!state->on) Log::Info("there is no sound device: the game plays silently");
  }
  return state->on;
}

ALenum FormatOf(const AudioClip& clip) {
  return clip.channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16;
}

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
  void Pause(bool paused) override {
    if (paused) {
      alSourcePause(source_);
    } else if (Get(AL_SOURCE_STATE) == AL_PAUSED) {  // a sound that has ended would start again
      alSourcePlay(source_);
    }
  }
  void Update() override {}
  double Position() const override {
    float seconds = 0;
    alGetSourcef(source_, AL_SEC_OFFSET, &seconds);
    return seconds;
  }

 protected:
  ALuint source_;

  ALint Get(ALenum what) const {
    ALint value = 0;
    alGetSourcei(source_, what, &value);
    return value;
  }
};

class ShortVoice final : public AlVoice {
 public:
  ShortVoice(ALuint source, const AudioClip& clip, bool loop, double from) : AlVoice(source) {
    ALuint& buffer = state->buffers[&clip];
    if (!buffer) {
      alGenBuffers(1, &buffer);
      Fill(buffer, clip, clip.Samples().data(), clip.Samples().size());
    }
    alSourcei(source, AL_BUFFER, static_cast<ALint>(buffer));
    alSourcei(source, AL_LOOPING, loop);
    alSourcef(source, AL_SEC_OFFSET, static_cast<float>(from));
    alSourcePlay(source);
  }
};

class LongVoice final : public AlVoice {
 public:
  LongVoice(ALuint source, AudioClip& clip, bool loop, double from)
      : AlVoice(source), clip_(&clip), stream_(clip, from), loop_(loop), heard_(from) {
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

  void Update() override {
    for (ALint played = Get(AL_BUFFERS_PROCESSED); played > 0; --played) {
      ALuint part = 0;
      alSourceUnqueueBuffers(source_, 1, &part);
      heard_ += partLength;
      Supply(part);
    }
    bool ranDry = Get(AL_SOURCE_STATE) == AL_STOPPED && Get(AL_BUFFERS_QUEUED) > 0;  // in a very long frame
    if (ranDry) alSourcePlay(source_);
  }
  double Position() const override {
    double inParts = AlVoice::Position();
    const bool ranDry = Get(AL_SOURCE_STATE) == AL_STOPPED;  // checked last: it may happen at any moment
    if (ranDry) inParts = Get(AL_BUFFERS_PROCESSED) * double{partLength};
    return clip_ ? std::fmod(heard_ + inParts, clip_->length()) : 0;
  }

 private:
  Ref<AudioClip> clip_;
  AudioClip::Stream stream_;
  bool loop_, ended_ = false;
  double heard_;  // seconds of the clip, before the buffers in the queue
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
  if (!Log::IsForDevelopers()) QuietenLibraries();
  state->opening = std::async(std::launch::async, Open);
}

AudioDevice::~AudioDevice() {
  if (!IsOn()) return;
  state->on = false;
  for (auto& [clip, buffer] : state->buffers) alDeleteBuffers(1, &buffer);
  state->buffers.clear();
  ALCcontext* context = alcGetCurrentContext();
  ALCdevice* device = alcGetContextsDevice(context);
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(context);
  alcCloseDevice(device);
}

std::unique_ptr<Voice> AudioDevice::Play(AudioClip& clip, bool loop, float gain, float pitch, double from) {
  if (!IsOn()) return nullptr;
  ALuint source = 0;
  alGetError();
  alGenSources(1, &source);
  if (alGetError() != AL_NO_ERROR) return nullptr;
  alSourcef(source, AL_GAIN, gain);
  alSourcef(source, AL_PITCH, pitch);
  if (clip.length() > longSound) return std::make_unique<LongVoice>(source, clip, loop, from);
  return std::make_unique<ShortVoice>(source, clip, loop, from);
}

}  // namespace engine
