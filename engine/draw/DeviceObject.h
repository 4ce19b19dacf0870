// A texture, a target, a program or a solid on the graphics device. It is lost with the device, for example
// when a phone takes the drawing context away. So check Lives() before use, and make it again if needed.
#pragma once

#include <cstdint>
#include <utility>

namespace engine {

class DeviceObject {
 public:
  enum class Kind : uint8_t { Texture, Target, Program, Solid };

  DeviceObject() = default;
  DeviceObject(Kind kind, uint32_t id);
  DeviceObject(DeviceObject&& other) noexcept { *this = std::move(other); }
  DeviceObject& operator=(DeviceObject&& other) noexcept {
    std::swap(kind_, other.kind_);
    std::swap(id_, other.id_);
    std::swap(device_, other.device_);
    return *this;
  }
  ~DeviceObject();

  bool Lives() const;
  uint32_t id() const { return id_; }

 private:
  Kind kind_ = Kind::Texture;
  uint32_t id_ = 0;
  uint32_t device_ = 0;  // the number of the device that made it; 0 for none
};

}  // namespace engine
