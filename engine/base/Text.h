// Builds texts from parts: Concat("took ", seconds, " s"). To support another type, give it a ToText.
#pragma once

#include <charconv>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/TypeName.h"

namespace engine {

inline std::string_view ToText(std::string_view text) {
  return text;
}
inline std::string_view ToText(const char* text) {
  return text ? text : "";
}
inline std::string_view ToText(bool value) {
  return value ? "true" : "false";
}
inline std::string ToText(char letter) {
  return std::string(1, letter);
}

template <class Number>
  requires std::is_arithmetic_v<Number>
std::string ToText(Number value) {
  char digits[64];
  auto end = std::to_chars(digits, digits + sizeof digits, value);  // the shortest that reads back the same
  return {digits, end.ptr};
}

template <class... Parts>
std::string Concat(const Parts&... parts) {
  std::string text;
  (text.append(ToText(parts)), ...);
  return text;
}

}  // namespace engine
