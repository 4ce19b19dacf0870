#include "engine/base/Json.h"

#include <set>
#include <stdexcept>
#include <utility>

namespace engine {
namespace {

constexpr size_t lineLength = 110;

void WriteOnLine(const Json& value, std::string& text) {
  if (!value.is_structured()) {
    text += value.dump();
    return;
  }
  text += value.is_object() ? '{' : '[';
  bool first = true;
  for (auto& [name, part] : value.items()) {
    if (!std::exchange(first, false)) text += ", ";
    if (value.is_object()) text += Json(name).dump() + ": ";
    WriteOnLine(part, text);
  }
  text += value.is_object() ? '}' : ']';
}

// before is how much of the line is taken.
void WritePart(const Json& value, size_t indent, size_t before, std::string& text) {
  std::string line;
  WriteOnLine(value, line);
  if (!value.is_structured() || before + line.size() < lineLength) {
    text += line;
    return;
  }
  text += value.is_object() ? '{' : '[';
  bool first = true;
  for (auto& [name, part] : value.items()) {
    text += std::exchange(first, false) ? "\n" : ",\n";
    std::string start(indent + 2, ' ');
    if (value.is_object()) start += Json(name).dump() + ": ";
    text += start;
    WritePart(part, indent + 2, start.size(), text);
  }
  text += "\n" + std::string(indent, ' ') + (value.is_object() ? '}' : ']');
}

}  // namespace

std::string WriteJson(const Json& value) {
  std::string text;
  WritePart(value, 0, 0, text);
  return text + '\n';
}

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
