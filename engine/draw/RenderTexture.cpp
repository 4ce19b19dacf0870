#include "engine/draw/RenderTexture.h"

#include "engine/draw/Device.h"

namespace engine {

const DeviceObject& RenderTexture::OnDevice(Device& device) {
  if (!object_.Lives()) {
    std::vector<Color32> clear(static_cast<size_t>(width_) * height_, Color32{0, 0, 0, 0});
    object_ = device.MakeTexture(width_, height_, Device::Format::Color, 1);
    device.ChangeColors(object_, 0, {0, 0, width_, height_}, clear.data());
    target_ = {};
  }
  return object_;
}

void RenderTexture::DrawInto(Device& device) {
  const bool isNew = !object_.Lives();
  if (isNew) {  // clearing it on the device is faster than copying an empty picture
    object_ = device.MakeTexture(width_, height_, Device::Format::Color, 1);
    target_ = {};
  }
  if (!target_.Lives()) target_ = device.MakeTarget(object_, width_, height_);
  device.DrawInto(&target_, {0, 0, static_cast<float>(width_), static_cast<float>(height_)});
  constexpr Color nothing{0, 0, 0, 0};
  if (isNew) device.Clear(&nothing);
}

void RenderTexture::Resize(int width, int height) {
  if (width == width_ && height == height_) return;
  width_ = std::max(width, 1);
  height_ = std::max(height, 1);
  object_ = {};
  target_ = {};
  HasChanged();
}

void RenderTexture::Clear(const Color& color) {
  HasChanged();
  Device* device = Device::Current();
  if (!device) return;
  DrawInto(*device);
  device->Clear(&color);
}

Picture RenderTexture::Read() {
  Device* device = Device::Current();
  if (!device) return {};
  DrawInto(*device);
  return device->Read({0, 0, static_cast<float>(width_), static_cast<float>(height_)});
}

}  // namespace engine
