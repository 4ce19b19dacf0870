// A texture that a camera can draw into, as its target.
#pragma once

#include "engine/draw/Texture.h"

namespace engine {

class RenderTexture : public Texture {
 public:
  // isOpaque: nothing behind the texture is visible through it, whatever is drawn into it.
  RenderTexture(int width, int height, bool isOpaque = false) : Texture(width, height) {
    isOpaque_ = isOpaque;
  }

  void Resize(int width, int height);  // clears it, unless it already has that size
  void Clear(const Color& color);
  bool isKept() const { return target_.Lives(); }  // false: lost with the device
  Picture Read();                                  // empty in a run without a screen

  const DeviceObject& OnDevice(Device& device) override;
  void DrawInto(Device& device);  // directs all further drawing into it
  using Texture::HasChanged;      // to be called after drawing

 private:
  DeviceObject target_;
};

}  // namespace engine
