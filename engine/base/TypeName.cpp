#include "engine/base/TypeName.h"

namespace engine {

std::string detail::WithPoints(std::string_view cppName) {
  if (cppName.starts_with("engine::")) cppName.remove_prefix(8);
  std::string name(cppName);
  for (size_t at; (at = name.find("::")) != std::string::npos;) name.replace(at, 2, ".");
  return name;
}

}  // namespace engine
