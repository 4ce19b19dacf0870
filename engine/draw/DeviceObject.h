// A texture, a target, a program or a solid thing on the graphics device. It ends with the device at the
// latest, as it does when a phone takes the drawing context away: whoever holds one asks whether it lives,
// and makes it anew.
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
