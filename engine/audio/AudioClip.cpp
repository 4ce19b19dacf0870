#include "engine/audio/AudioClip.h"

#define STB_VORBIS_HEADER_ONLY
#include <stb/stb_vorbis.h>

#include "engine/base/Content.h"
#include "engine/base/Log.h"

namespace engine {
namespace {

stb_vorbis* Open(const std::string& path) {
  return stb_vorbis_open_filename(path.c_str(), nullptr, nullptr);
}

stb_vorbis* Vorbis(void* decoder) {
  return static_cast<stb_vorbis*>(decoder);
}

}  // namespace

std::unique_ptr<AudioClip> AudioClip::FromFile(const std::string& name) {
  std::string file = Concat("sounds/", name, ".ogg"), path = Content::PathOf(file);
  if (path.empty()) return nullptr;
  auto clip = std::make_unique<AudioClip>();
  clip->path_ = path;
  stb_vorbis* decoder = Open(path);
  if (!decoder) {
    Log::Error(file, ": this is no Ogg Vorbis sound, or it is damaged");
    return nullptr;
  }
  stb_vorbis_info info = stb_vorbis_get_info(decoder);
  if (info.channels > 2) {
    Log::Error(file, ": it has ", info.channels, " channels; one or two can be played");
    stb_vorbis_close(decoder);
    return nullptr;
  }
  clip->channels_ = info.channels;
  clip->rate_ = static_cast<int>(info.sample_rate);
  clip->length_ = stb_vorbis_stream_length_in_seconds(decoder);
  stb_vorbis_close(decoder);
  return clip;
}

const std::vector<int16_t>& AudioClip::Samples() const {
  if (samples_.empty()) {
    samples_.resize(static_cast<size_t>(length_ * static_cast<float>(rate_) + 1) * channels_);
    samples_.resize(Stream(*this).Read(samples_, false));
  }
  return samples_;
}

AudioClip::Stream::Stream(const AudioClip& clip, double from)
    : decoder_(Open(clip.path_)), channels_(clip.channels_) {
  if (decoder_ && from > 0) stb_vorbis_seek(Vorbis(decoder_), static_cast<unsigned>(from * clip.rate()));
}

AudioClip::Stream::~Stream() {
  stb_vorbis_close(Vorbis(decoder_));
}

size_t AudioClip::Stream::Read(std::span<int16_t> samples, bool loop) {
  if (!decoder_) return 0;  // the file has gone since it was loaded
  size_t done = 0;
  bool empty = false;  // twice nothing in a row: there is nothing to loop
  while (done < samples.size()) {
    int frames = stb_vorbis_get_samples_short_interleaved(Vorbis(decoder_), channels_, samples.data() + done,
                                                          static_cast<int>(samples.size() - done));
    done += static_cast<size_t>(frames) * channels_;
    if (frames > 0) {
      empty = false;
    } else if (!loop || std::exchange(empty, true)) {
      break;
    } else {
      stb_vorbis_seek_start(Vorbis(decoder_));
    }
  }
  return done;
}

}  // namespace engine
