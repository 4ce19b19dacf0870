// A texture that is drawn into, by a camera whose target it is.
#pragma once

#include "engine/draw/Texture.h"

namespace engine {

class RenderTexture : public Texture {
 public:
  RenderTexture(int width, int height) : Texture(width, height) {}

  void Resize(int width, int height);  // what it shows goes, if it is not as large already
  void Clear(const Color& color);
  bool isKept() const { return target_.Lives(); }  // else the device has gone, and all that was drawn with it
  Picture Read();  // empty in a run without a screen

  const DeviceObject& OnDevice(Device& device) override;
  void DrawInto(Device& device);  // what is drawn from now on

 private:
  DeviceObject target_;
};

}  // namespace engine
