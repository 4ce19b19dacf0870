// The names of types and enumerators, as the compiler knows them.
// A type is called "Namespace.Name" everywhere: in content, as a resource, in the log.
#pragma once

#include <array>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace engine {
namespace detail {

template <class T>
constexpr std::string_view NameOfType() {
  std::string_view text = __PRETTY_FUNCTION__;  // ... [T = QvMatch3::LevelDB]
  text.remove_prefix(text.find("T = ") + 4);
  text.remove_suffix(1);
  return text;
}

template <auto value>
constexpr std::string_view NameOfValue() {
  // "... [value = QvMatch3::ItemColor::Red]", or "(QvMatch3::ItemColor)11" where no member is declared
  std::string_view text = __PRETTY_FUNCTION__;
  text.remove_prefix(text.find("value = ") + 8);
  text.remove_suffix(1);
  size_t cast = text.rfind(')');  // or the end of "(anonymous namespace)", which a colon follows
  if (cast != std::string_view::npos && text[cast + 1] != ':') return {};
  size_t colon = text.rfind(':');
  return colon == std::string_view::npos ? text : text.substr(colon + 1);
}

template <class Enum, size_t... values>
constexpr auto NamesOf(std::index_sequence<values...>) {
  return std::array{NameOfValue<static_cast<Enum>(values)>()...};
}

std::string WithPoints(std::string_view cppName);

}  // namespace detail

// "QvMatch3.LevelDB"; the engine's own types are named without their namespace.
template <class T>
const std::string& TypeName() {
  static const std::string name = detail::WithPoints(detail::NameOfType<T>());
  return name;
}

// The names of an enumeration's members by value, 0 to 127; empty where no member is declared.
// The enumeration needs a fixed underlying type.
template <class Enum>
inline constexpr auto enumNames = detail::NamesOf<Enum>(std::make_index_sequence<128>());

template <class Enum>
  requires std::is_enum_v<Enum>
std::string_view ToText(Enum value) {
  auto number = static_cast<size_t>(value);
  return number < enumNames<Enum>.size() ? enumNames<Enum>[number] : std::string_view{};
}

}  // namespace engine
