// A change to a drawable's colours, in units that are easy to read. It is stored in the vertices (Tone in
// Mesh.h), so that drawables with different tones can still be drawn together.
#pragma once

#include <string_view>

#include "engine/base/Fields.h"
#include "engine/draw/Mesh.h"

namespace engine {

struct Toning {
  float hue = 0;         // turned, in degrees: 120 makes red green
  float saturation = 1;  // 0: grey
  float brightness = 1;  // 0: black; 2: glaring
  float glow = 0;        // 1: it only adds light, and hides nothing

  // "_ColorHSV_Hue_1", "_ColorHSV_Saturation_1" and "_ColorHSV_Brightness_1"; false for any other name.
  bool Set(std::string_view name, float value);

  operator Tone() const;

  FIELDS(hue, saturation, brightness, glow)
};

// Combines two tones.
Tone operator*(Tone a, Tone b);

}  // namespace engine
