#include "engine/draw/Toning.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr int one = 64;  // the unit of factors in a vertex, which stores a factor of 1 as 0

int8_t Stored(float factor) {
  return static_cast<int8_t>(std::lround(std::clamp((factor - 1) * one, -float{one}, 127.0f)));
}

int8_t Product(int a, int b) {
  return static_cast<int8_t>(std::min((one + a) * (one + b) / one - one, 127));
}

}  // namespace

bool Toning::Set(std::string_view name, float value) {
  if (name == "_ColorHSV_Hue_1") {
    hue = value;
  } else if (name == "_ColorHSV_Saturation_1") {
    saturation = value;
  } else if (name == "_ColorHSV_Brightness_1") {
    brightness = value;
  } else {
    return false;
  }
  return true;
}

Toning::operator Tone() const {
  float turns = hue / 360;
  return {
      .hue = static_cast<int8_t>(std::lround((turns - std::floor(turns)) * 256)),  // it wraps around at 128
      .saturation = Stored(saturation),
      .brightness = Stored(brightness),
      .glow = static_cast<uint8_t>(std::clamp(glow, 0.0f, 1.0f) * 255 + 0.5f)};
}

Tone operator*(Tone a, Tone b) {
  return {.hue = static_cast<int8_t>(a.hue + b.hue),
          .saturation = Product(a.saturation, b.saturation),
          .brightness = Product(a.brightness, b.brightness),
          .glow = static_cast<uint8_t>(255 - (255 - a.glow) * (255 - b.glow) / 255)};
}

}  // namespace engine
