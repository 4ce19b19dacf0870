// A picture that can be drawn. Its size is known at once, from the file's header; its pixels are decoded when
// it is drawn for the first time, so that a run without a screen never decodes any.
//
// A file that turns out to be damaged is told in the log once, and shows as a loud chequer pattern.
#pragma once

#include <memory>
#include <span>
#include <string>

#include "engine/base/Assets.h"
#include "engine/draw/DeviceObject.h"
#include "engine/draw/Picture.h"

namespace engine {

class Device;

class Texture : public Asset {
 public:
  // content/pictures/NAME.png or .jpg; none when there is neither.
  static std::unique_ptr<Texture> FromFile(const std::string& name);

  // From pixels that were made or downloaded.
  explicit Texture(Picture picture);

  int width() const { return width_; }
  int height() const { return height_; }

  // Other pixels of any size, from the next frame on.
  void SetPicture(Picture picture);

  // Another number whenever its pixels are others; no two textures have the same.
  uint32_t version() const { return version_; }

  // For the renderer. Whether its pixels stay as they are; those pixels, with their colours multiplied by
  // their alpha and the lowest row first; and the texture to draw with, made when there is none.
  bool fixed() const { return !file_.empty(); }
  std::vector<Color32> Pixels();
  virtual const DeviceObject& OnDevice(Device& device);
  bool isOpaque() const { return isOpaque_; }  // known once it was drawn; false when nobody looked

  // Whether nobody has asked for its pixels yet; and a way to decode many such at once, on all processors.
  bool isNew() const { return fixed() && !decoded_; }
  static void Decode(std::span<Texture* const> textures);

 protected:
  Texture(int width, int height) : width_(width), height_(height) { HasChanged(); }

  void HasChanged();

  int width_ = 0, height_ = 0;
  DeviceObject object_;

 private:
  std::string file_;  // in content; "" for one made from pixels
  Picture picture_;   // of one made from pixels; else what is decoded and not yet asked for
  bool decoded_ = false, isOpaque_ = false;
  uint32_t version_ = 0;
};

}  // namespace engine
