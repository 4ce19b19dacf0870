// A picture as the device takes it: colours multiplied by their alpha, the lowest row first, and behind the
// whole size smaller ones, each half of the one before. Any thread can make one.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/draw/Picture.h"
#include "engine/draw/Silhouette.h"

namespace engine {

class Device;
class DeviceObject;

class DevicePicture {
 public:
  static constexpr int sizes = 4;

  // What shares a texture with others has a rim that repeats its outermost pixels: one in the smallest size.
  static constexpr int rim = 1 << (sizes - 1);

  static int Framed(int length) { return (length + 3 * rim - 1) / rim * rim; }  // with it; can be halved

  struct Size {
    int width, height;
    Pixels colors;
  };

  DevicePicture(Picture picture, bool framed);

  // What a picture file holds; none when it is damaged.
  static std::optional<DevicePicture> OfFile(const std::string& path, bool framed);

  int width() const { return sizes_[0].width; }  // with the rim
  int height() const { return sizes_[0].height; }
  bool isFramed() const { return isFramed_; }
  bool isOpaque() const { return isOpaque_; }
  const Silhouette& silhouette() const { return silhouette_; }

  // Puts it onto a texture, with its lower left corner there: as many rows as so many pixels allow. Goes on
  // where the last call ended. True once all of it is there.
  bool Upload(Device& device, const DeviceObject& texture, int x, int y, int& pixels);
  void Upload(Device& device, const DeviceObject& texture, int x = 0, int y = 0);

 private:
  std::vector<Size> sizes_;
  bool isFramed_ = false, isOpaque_ = true;
  Silhouette silhouette_;
  size_t uploading_ = 0;  // of its sizes
  int row_ = 0;
};

}  // namespace engine
