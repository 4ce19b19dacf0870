#include "engine/base/Json.h"

#include <set>
#include <stdexcept>

namespace engine {

Json ParseJson(std::string_view text) {
  std::vector<std::set<std::string>> names;  // of the objects that are open, the innermost last
  auto watch = [&](int, Json::parse_event_t event, Json& value) {
    switch (event) {
      case Json::parse_event_t::object_start:
        names.emplace_back();
        break;
      case Json::parse_event_t::object_end:
        names.pop_back();
        break;
      case Json::parse_event_t::key:
        if (auto name = value.get<std::string>(); !names.back().insert(name).second) {
          throw std::runtime_error(Concat("\"", name, "\" is given twice"));
        }
        break;
      default:
        break;
    }
    return true;
  };
  return Json::parse(text, watch, true, true);
}

}  // namespace engine
