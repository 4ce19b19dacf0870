#include "engine/base/TypeName.h"

namespace engine {

std::string detail::WithPoints(std::string_view cppName) {
  for (std::string_view unsaid : {"engine::", "(anonymous namespace)::"}) {
    if (cppName.starts_with(unsaid)) cppName.remove_prefix(unsaid.size());
  }
  std::string name(cppName);
  for (size_t at; (at = name.find("::")) != std::string::npos;) name.replace(at, 2, ".");
  return name;
}

}  // namespace engine
