// A cell of a board, or a direction on it. x grows to the right, y upward; row 0 is the bottom row.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/Fields.h"
#include "engine/base/Maths.h"
#include "engine/base/Text.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct IntVector2 {
  int32_t x = 0, y = 0;

  static const IntVector2 up, down, left, right, zero;

  // The order in which most searches visit the neighbours of a cell. It matters, since the first hit wins.
  static const std::array<IntVector2, 4> upDownLeftRight;
  static const std::array<IntVector2, 2> upDown, leftRight;

  // Swaps x and y without a change of sign, so it is not a rotation: up becomes right, and left becomes down.
  constexpr IntVector2 orthogonal() const { return {y, x}; }

  Vector3 ToVector3() const { return {static_cast<float>(x), static_cast<float>(y), 0}; }
  std::string ToString() const { return Concat("(", x, ",", y, ")"); }

  constexpr bool operator==(const IntVector2&) const = default;

  constexpr IntVector2 operator-() const { return {-x, -y}; }
  constexpr IntVector2& operator+=(IntVector2 other) { return *this = {x + other.x, y + other.y}; }

  friend constexpr IntVector2 operator+(IntVector2 a, IntVector2 b) { return {a.x + b.x, a.y + b.y}; }
  friend constexpr IntVector2 operator-(IntVector2 a, IntVector2 b) { return {a.x - b.x, a.y - b.y}; }
  friend constexpr IntVector2 operator*(IntVector2 a, int32_t n) { return {a.x * n, a.y * n}; }
  friend constexpr IntVector2 operator*(int32_t n, IntVector2 a) { return a * n; }

  FIELDS(x, y)

  // In content a cell is a pair: [3, 4].
  void ReadStored(const Json& stored, FieldReader& reader);
  void WriteStored(Json& stored) const;
};

inline constexpr IntVector2 IntVector2::up{0, 1};
inline constexpr IntVector2 IntVector2::down{0, -1};
inline constexpr IntVector2 IntVector2::left{-1, 0};
inline constexpr IntVector2 IntVector2::right{1, 0};
inline constexpr IntVector2 IntVector2::zero{0, 0};
inline constexpr std::array<IntVector2, 4> IntVector2::upDownLeftRight{up, down, left, right};
inline constexpr std::array<IntVector2, 2> IntVector2::upDown{up, down};
inline constexpr std::array<IntVector2, 2> IntVector2::leftRight{left, right};

inline std::string ToText(IntVector2 cell) {
  return cell.ToString();
}

}  // namespace QvMatch3

template <>
struct std::hash<QvMatch3::IntVector2> {
  size_t operator()(QvMatch3::IntVector2 cell) const {
    return static_cast<uint32_t>(cell.x) * size_t{0x9E3779B97F4A7C15} + static_cast<uint32_t>(cell.y);
  }
};
