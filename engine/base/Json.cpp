#include "engine/base/Json.h"

#include <algorithm>
#include <set>
#include <stdexcept>
#include <utility>

namespace engine {
namespace {

constexpr size_t lineLength = 110;
constexpr size_t deepest = 100;  // levels of lists and objects: they are read recursively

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

// Lists of texts are written with one text per line, since the lines may form a picture.
bool HasRows(const Json& value) {
  if (!value.is_structured()) return false;
  if (value.is_array() && value.size() > 1 && value[0].is_string()) return true;
  return std::any_of(value.begin(), value.end(), HasRows);
}

// before: the number of characters already on the line.
void WritePart(const Json& value, size_t indent, size_t before, std::string& text) {
  std::string line;
  WriteOnLine(value, line);
  if (!value.is_structured() || (before + line.size() < lineLength && !HasRows(value))) {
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
  struct Open {  // an object or a list that is being read
    std::set<std::string> names;
    std::string now;  // the name that is being read
    size_t index = 0;
    bool isList;
  };
  std::vector<Open> open;
  auto end = [&] {
    if (!open.empty()) ++open.back().index;
  };
  auto watch = [&](int, Json::parse_event_t event, Json& value) {
    switch (event) {
      case Json::parse_event_t::object_start:
      case Json::parse_event_t::array_start:
        if (open.size() == deepest) throw std::runtime_error("it is nested too deeply");
        open.push_back({.isList = event == Json::parse_event_t::array_start});
        break;
      case Json::parse_event_t::object_end:
      case Json::parse_event_t::array_end:
        open.pop_back();
        end();
        break;
      case Json::parse_event_t::value:
        end();
        break;
      case Json::parse_event_t::key: {
        Open& object = open.back();
        object.now = value.get<std::string>();
        if (object.names.insert(object.now).second) break;
        std::string place;
        for (auto& at : open) place += Concat(at.isList ? Concat(at.index) : at.now, "/");
        place.pop_back();
        throw std::runtime_error(Concat(place, ": \"", object.now, "\" is given twice"));
      }
    }
    return true;
  };
  return Json::parse(text, watch, true, true);
}

}  // namespace engine
