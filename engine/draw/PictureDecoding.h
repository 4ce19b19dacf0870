// A picture file that is decoded in another thread while the game goes on. Whoever drops it gives it up.
#pragma once

#include <atomic>
#include <memory>
#include <string>

#include "engine/draw/DevicePicture.h"

namespace engine {

class PictureDecoding {
 public:
  static std::shared_ptr<PictureDecoding> Start(std::string path, bool framed);

  bool done() const { return done_; }

  // Once it is done; none when the file is damaged.
  std::optional<DevicePicture> pixels;

 private:
  std::atomic<bool> done_ = false;
};

}  // namespace engine
