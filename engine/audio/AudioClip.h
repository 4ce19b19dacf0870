// A sound of content/sounds/, by its name: "effects/flip". Its length is known at once; its samples are
// decoded when somebody plays it.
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

  // All samples, channels side by side: for short sounds. They are kept.
  const std::vector<int16_t>& Samples() const;

  // Long ones are read and decoded as they are played.
  class Stream {
   public:
    explicit Stream(const AudioClip& clip, double from = 0);  // seconds
    Stream(const Stream&) = delete;
    ~Stream();

    // Fills the samples, from the start again at the end when it loops. How many there were.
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

  bool ReadFacts();  // all but the samples; false when the file is damaged
};

}  // namespace engine
