// A texture that is drawn into, by a camera whose target it is.
#pragma once

#include "engine/draw/Texture.h"

namespace engine {

class RenderTexture : public Texture {
 public:
  // Opaque: whatever is drawn into it, nothing shines through.
  RenderTexture(int width, int height, bool isOpaque = false) : Texture(width, height) {
    isOpaque_ = isOpaque;
  }

  void Resize(int width, int height);  // what it shows goes, if it is not as large already
  void Clear(const Color& color);
  bool isKept() const { return target_.Lives(); }  // else the device has gone, and all that was drawn with it
  Picture Read();                                  // empty in a run without a screen

  const DeviceObject& OnDevice(Device& device) override;
  void DrawInto(Device& device);  // what is drawn from now on
  using Texture::HasChanged;      // for whoever did

 private:
  DeviceObject target_;
};

}  // namespace engine
