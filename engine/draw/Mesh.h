// Triangles, with everything that is needed to draw their corners. Plain data.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

struct Color32 {
  uint8_t r = 255, g = 255, b = 255, a = 255;

  Color32() = default;
  Color32(uint8_t r, uint8_t g, uint8_t b, uint8_t a = 255) : r(r), g(g), b(b), a(a) {}
  Color32(const Color& color) : r(Byte(color.r)), g(Byte(color.g)), b(Byte(color.b)), a(Byte(color.a)) {}

  bool operator==(const Color32&) const = default;

 private:
  static uint8_t Byte(float part) { return static_cast<uint8_t>(Clamp01(part) * 255 + 0.5f); }
};

// A change to a picture's colours; all 0: no change.
struct Tone {
  int8_t hue = 0;                         // turned, in 128ths of half a circle
  int8_t saturation = 0, brightness = 0;  // factors: 1 + n / 64
  uint8_t glow = 0;                       // 255: it only adds light, and hides nothing

  bool operator==(const Tone&) const = default;
};

struct Vertex {
  Vector3 position{0};
  Vector3 normal{0, 0, -1};
  Vector4 tangent{1, 0, 0, -1};
  Color32 color;
  Tone tone;
  std::array<Vector2, 4> uv{};  // the first: texture coordinates, from (0, 0) lower left to (1, 1)
};

struct Mesh {
  std::vector<Vertex> vertices;
  std::vector<uint32_t> triangles;  // three vertices each

  void Clear() {
    vertices.clear();
    triangles.clear();
  }
};

}  // namespace engine
