// A picture in the form that the device takes: colours premultiplied by their alpha, the lowest row first,
// and after the full size smaller ones, each half of the one before. Any thread can make one.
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

  // A picture that shares a texture has a rim that repeats its outermost pixels: one in the smallest size.
  static constexpr int rim = 1 << (sizes - 1);

  static int Framed(int length) { return (length + 3 * rim - 1) / rim * rim; }  // with rim; can be halved

  struct Size {
    int width, height;
    Pixels colors;
  };

  DevicePicture(Picture picture, bool framed);

  // Reads a picture file; nullopt if it is damaged.
  static std::optional<DevicePicture> OfFile(const std::string& path, bool framed);

  int width() const { return sizes_[0].width; }  // with the rim
  int height() const { return sizes_[0].height; }
  bool isFramed() const { return isFramed_; }
  bool isOpaque() const { return isOpaque_; }
  const Silhouette& silhouette() const { return silhouette_; }

  // Copies the picture to a texture, with its lower left corner at (x, y). Each call copies as many rows as
  // the number of pixels allows, and continues where the last one stopped. True once everything is copied.
  bool Upload(Device& device, const DeviceObject& texture, int x, int y, int& pixels);
  void Upload(Device& device, const DeviceObject& texture, int x = 0, int y = 0);

 private:
  std::vector<Size> sizes_;
  bool isFramed_ = false, isOpaque_ = true;
  Silhouette silhouette_;
  size_t uploading_ = 0;  // which of its sizes
  int row_ = 0;
};

}  // namespace engine
