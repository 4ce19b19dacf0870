// A picture that can be drawn. Its size is known at once, from the file's header; its pixels are decoded when
// it is drawn for the first time, so that a run without a screen never decodes any. Or beforehand, beside the
// game: PictureSet.h.
//
// A file that turns out to be damaged is told in the log once, and shows as a loud chequer pattern.
#pragma once

#include <algorithm>
#include <memory>
#include <span>
#include <string>

#include "engine/base/Assets.h"
#include "engine/draw/DeviceObject.h"
#include "engine/draw/DevicePicture.h"

namespace engine {

class Device;

class Texture : public Asset {
 public:
  // content/pictures/NAME.png, .jpg or .webp; none when there is no such file.
  static std::unique_ptr<Texture> FromFile(const std::string& name);

  // From pixels that were made or downloaded.
  explicit Texture(Picture picture);

  int width() const { return width_; }
  int height() const { return height_; }
  bool isDamaged() const override { return isDamaged_; }  // as far as anybody has looked

  // Other pixels of any size, from the next frame on.
  void SetPicture(Picture picture);

  // Another number whenever its pixels are others; no two textures have the same.
  uint32_t version() const { return version_; }

  // For the renderer. Whether its pixels stay as they are; whether it is drawn from a page that it shares
  // with others (PicturePages.h); and the texture to draw with else, made when there is none.
  bool fixed() const { return !file_.empty(); }
  bool sharesPage() const { return fixed() && std::max(width_, height_) <= largestOnPage; }
  virtual const DeviceObject& OnDevice(Device& device);
  bool isOpaque() const { return isOpaque_; }  // known once it was drawn; false when nobody looked
  const Silhouette& silhouette() const { return silhouette_; }  // the same; everywhere until then

  // Whether nobody has asked for its pixels yet; and a way to decode many such at once, on all processors.
  bool isNew() const { return fixed() && isNew_; }
  static void Decode(std::span<Texture* const> textures);

  // Decoded before, or else now; with a rim for a page, or without.
  DevicePicture TakePixels(bool framed);

  // For whoever brings its pixels in another way: where its file is; that they are on the device, in a
  // texture of its own or on a page; that there are none; and that they have left, to be decoded again when
  // somebody asks.
  std::string path() const;
  void HasArrived(DeviceObject object, const DevicePicture& pixels);
  void SetDamaged();
  void HasLeft();

 protected:
  Texture(int width, int height) : width_(width), height_(height) { HasChanged(); }

  void HasChanged();

  int width_ = 0, height_ = 0;
  DeviceObject object_;
  bool isOpaque_ = false;

 private:
  static constexpr int largestOnPage = 512;  // pixels on a side

  std::string file_;                      // in content; "" for one made from pixels
  Picture picture_;                       // of one made from pixels
  std::optional<DevicePicture> decoded_;  // of a file, until somebody asks for it
  Silhouette silhouette_;
  bool isNew_ = true, isDamaged_ = false;
  uint32_t version_ = 0;
};

}  // namespace engine
