// A picture file that is decoded in another thread while the game continues. Destroy it to cancel that.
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

  // Valid once it is done; nullopt if the file is damaged.
  std::optional<DevicePicture> pixels;

 private:
  std::atomic<bool> done_ = false;
};

}  // namespace engine
