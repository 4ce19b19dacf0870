#include "engine/audio/AudioClip.h"

#define STB_VORBIS_HEADER_ONLY
#include <stb/stb_vorbis.h>

#include <algorithm>
#include <cstring>
#include <fstream>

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

template <class Number>
Number NumberAt(const std::string& bytes, size_t place) {
  Number number;
  std::memcpy(&number, &bytes[place], sizeof number);
  return number;
}

}  // namespace

std::unique_ptr<AudioClip> AudioClip::FromFile(const std::string& name) {
  std::string file = Concat("sounds/", name, ".ogg"), path = Content::PathOf(file);
  if (path.empty()) return nullptr;
  auto clip = std::make_unique<AudioClip>();
  clip->path_ = path;
  if (!clip->ReadFacts()) {
    Log::Error(file, ": this is not an Ogg Vorbis sound, or it is damaged");
    return nullptr;
  }
  if (clip->channels_ > 2) {
    Log::Error(file, ": it has ", clip->channels_, " channels; one or two can be played");
    return nullptr;
  }
  return clip;
}

// The first page contains channels and rate, the last one the number of samples up to its end. A decoder
// would tell the same, but takes a hundred times as long to open, and the first scene refers to every sound.
bool AudioClip::ReadFacts() {
  constexpr size_t longestPage = 65307;  // bytes
  std::ifstream file(path_, std::ios::binary);
  std::string first(44, '\0');
  if (!file.read(first.data(), std::ssize(first)) || !first.starts_with("OggS") ||
      first.substr(28, 7) != "\x01vorbis")
    return false;
  channels_ = static_cast<uint8_t>(first[39]);
  rate_ = NumberAt<int32_t>(first, 40);

  file.seekg(0, std::ios::end);
  std::string end(std::min(static_cast<size_t>(file.tellg()), longestPage), '\0');
  file.seekg(-static_cast<std::streamoff>(end.size()), std::ios::end);
  file.read(end.data(), static_cast<std::streamsize>(end.size()));
  const size_t last = end.rfind("OggS");
  if (last == std::string::npos || last + 14 > end.size() || rate_ <= 0 || channels_ <= 0) return false;
  length_ = static_cast<float>(NumberAt<int64_t>(end, last + 6)) / static_cast<float>(rate_);
  return length_ > 0;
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
  bool empty = false;  // two empty reads in a row: there is nothing to loop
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
