// Vectors, colours and the few interpolations that everything uses. Axes are left-handed: y up, z forward.
#pragma once

#include <algorithm>
#include <cmath>
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace engine {

using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Vector4 = glm::vec4;
using Quaternion = glm::quat;
using Matrix4 = glm::mat4;

struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  bool operator==(const Color&) const = default;
};

struct Rect {
  float x = 0, y = 0, width = 0, height = 0;  // the lower left corner, then the size

  Vector2 Min() const { return {x, y}; }
  Vector2 Max() const { return {x + width, y + height}; }
  Vector2 Center() const { return {x + width / 2, y + height / 2}; }
  bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
  bool Meets(const Rect& other) const {
    return x < other.x + other.width && other.x < x + width && y < other.y + other.height &&
           other.y < y + height;
  }
  bool operator==(const Rect&) const = default;
};

inline float Clamp01(float t) {
  return std::clamp(t, 0.0f, 1.0f);
}

template <class T>
T LerpUnclamped(const T& from, const T& to, float t) {
  return from + (to - from) * t;
}

// t is clamped to 0..1.
template <class T>
T Lerp(const T& from, const T& to, float t) {
  return LerpUnclamped(from, to, Clamp01(t));
}

inline Color LerpUnclamped(const Color& a, const Color& b, float t) {
  return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

// The position of value between from and to, clamped to 0..1; 0 for an empty range.
inline float InverseLerp(float from, float to, float value) {
  return from == to ? 0 : Clamp01((value - from) / (to - from));
}

// Rises from 0 to length and falls back, for ever; 0 without a length.
inline float PingPong(float t, float length) {
  if (length == 0) return 0;
  float place = std::fmod(std::abs(t), length * 2);
  return length - std::abs(place - length);
}

// Turns about z, then x, then y; in degrees.
Quaternion FromEuler(Vector3 degrees);
Vector3 ToEuler(const Quaternion& rotation);

}  // namespace engine
