// The full name of a type: TypeName<Pid>() is "ProtoModels::Pid".
#pragma once

#include <string_view>

namespace ProtoModels {

template <class T>
constexpr std::string_view TypeName() {
  std::string_view name = __PRETTY_FUNCTION__;  // "... ProtoModels::TypeName() [T = ProtoModels::Pid]"
  name.remove_prefix(name.find("T = ") + 4);
  name.remove_suffix(1);
  return name;
}

}  // namespace ProtoModels
