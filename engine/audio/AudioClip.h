// A sound from content/sounds/, by its name: "effects/flip". Its length is known at once. Its samples are
// decoded when it is first played.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/base/Assets.h"

namespace engine {

class AudioClip : public Asset {
 public:
  static std::unique_ptr<AudioClip> FromFile(const std::string& name);

  float length() const { return length_; }  // seconds
  int channels() const { return channels_; }
  int rate() const { return rate_; }

  // All samples, with interleaved channels. For short sounds, since the samples stay in memory.
  const std::vector<int16_t>& Samples() const;

  // Long sounds are read and decoded while they are played.
  class Stream {
   public:
    explicit Stream(const AudioClip& clip, double from = 0);  // seconds
    Stream(const Stream&) = delete;
    ~Stream();

    // Fills the samples. At the end, a looping sound continues from its start. Returns how many were filled.
    size_t Read(std::span<int16_t> samples, bool loop);

   private:
    void* decoder_;  // stb's
    int channels_;
  };

 private:
  std::string path_;
  float length_ = 0;
  int channels_ = 1, rate_ = 44100;
  mutable std::vector<int16_t> samples_;

  bool ReadFacts();  // everything except the samples; false if the file is damaged
};

}  // namespace engine
