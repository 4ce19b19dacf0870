// A picture that can be drawn. Its size is known at once, from the file's header. Its pixels are decoded when
// it is first drawn, so that a run without a screen never decodes any. PictureSet.h can decode them earlier,
// while the game continues.
//
// A damaged file is reported in the log once, and shown as a bright chequer pattern.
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
  // From content/pictures/NAME.png, .jpg or .webp; nullptr if there is no such file.
  static std::unique_ptr<Texture> FromFile(const std::string& name);

  // From pixels that were made or downloaded.
  explicit Texture(Picture picture);

  int width() const { return width_; }
  int height() const { return height_; }
  bool isDamaged() const override { return isDamaged_; }  // as far as is known yet

  // Replaces the pixels from the next frame on. The new picture may have any size.
  void SetPicture(Picture picture);

  // Changes whenever the pixels change. No two textures have the same version.
  uint32_t version() const { return version_; }

  // For the renderer. fixed: its pixels never change. sharesPage: it is drawn from a page that it shares with
  // others (PicturePages.h). OnDevice: its own texture on the device, made if necessary.
  bool fixed() const { return !file_.empty(); }
  bool sharesPage() const { return fixed() && std::max(width_, height_) <= largestOnPage; }
  virtual const DeviceObject& OnDevice(Device& device);
  bool isOpaque() const { return isOpaque_; }                   // known once it was drawn; false until then
  const Silhouette& silhouette() const { return silhouette_; }  // the same; visible everywhere until then

  // isNew: its pixels have not been needed yet. Decode decodes many new textures at once, on all processors.
  bool isNew() const { return fixed() && isNew_; }
  static void Decode(std::span<Texture* const> textures);

  // The pixels, decoded now if necessary. framed: with a rim, for a page.
  DevicePicture TakePixels(bool framed);

  // For code that loads the pixels in another way. path: the picture's file. HasArrived: they are on the
  // device, in a texture of their own or on a page. SetDamaged: the file can't be read. HasLeft: they were
  // unloaded, and will be decoded again when they are needed.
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
  std::optional<DevicePicture> decoded_;  // of a file, until TakePixels returns it
  Silhouette silhouette_;
  bool isNew_ = true, isDamaged_ = false;
  uint32_t version_ = 0;
};

}  // namespace engine
