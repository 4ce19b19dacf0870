#include "engine/base/Calls.h"

#include <cstdlib>

#include "engine/base/Json.h"
#include "engine/base/Types.h"

namespace engine {
namespace {

// "path: Operation(argument)", in its parts
struct Written {
  std::string path, operation;
  Argument argument;
};

std::optional<Written> Parse(const std::string& text) {
  size_t colon = text.rfind(": ");
  if (colon == std::string::npos) return {};
  Written call{text.substr(0, colon), text.substr(colon + 2), {}};
  size_t open = call.operation.find('(');
  if (open == std::string::npos) return call;
  if (call.operation.back() != ')') return {};

  std::string inside = call.operation.substr(open + 1, call.operation.size() - open - 2);
  call.operation.resize(open);
  char* end = nullptr;
  float number = std::strtof(inside.c_str(), &end);
  if (!inside.empty() && *end == '\0') {
    call.argument = number;
  } else {
    call.argument = inside;
  }
  return call;
}

// Points the call there, if the target has the operation.
bool SetTarget(void* place, Referable* target) {
  auto& call = *static_cast<Call*>(place);
  const Operation* operation = target->type().Find(call.name);
  if (!operation) return false;
  call.target = target;
  call.operation = operation;
  return true;
}

}  // namespace

float AsNumber(const Argument& argument) {
  auto* number = std::get_if<float>(&argument);
  return number ? *number : 0;
}

std::string AsText(const Argument& argument) {
  if (auto* text = std::get_if<std::string>(&argument)) return *text;
  if (auto* number = std::get_if<float>(&argument)) return ToText(*number);
  return {};
}

void CallList::Run(const Argument& said) const {
  auto snapshot = calls;
  for (const Call& call : snapshot) {
    if (!call.target) continue;
    bool authored = !std::holds_alternative<std::monostate>(call.argument);
    call.operation->run(*call.target, authored ? call.argument : said);
  }
}

void CallListType::Read(void* value, const Json& stored, FieldReader& reader) const {
  auto& calls = static_cast<CallList*>(value)->calls;
  calls.clear();
  Json texts = stored.is_string() ? Json::array({stored}) : stored;
  if (!texts.is_array()) return reader.Error("expected calls, as \"path: Operation\"");

  calls.resize(texts.size());  // whoever resolves the references holds on to their places
  for (size_t i = 0; i < texts.size(); ++i) {
    auto written = texts[i].is_string() ? Parse(texts[i].get<std::string>()) : std::nullopt;
    if (!written) {
      reader.Error("expected a call, as \"path: Operation\"");
      continue;
    }
    calls[i].name = written->operation;
    calls[i].argument = written->argument;
    reader.Refer({&calls[i], SetTarget, calls[i].name}, written->path);
  }
}

// What refers into a scene is authored by hand, never saved by a tool.
void CallListType::Write(const void*, Json&) const {}

void CallListType::Copy(void* to, const void* from, const Copies& copies) const {
  auto& calls = static_cast<CallList*>(to)->calls;
  calls = static_cast<const CallList*>(from)->calls;
  for (Call& call : calls) call.target = copies.For(call.target);
}

bool CallListType::Equal(const void* a, const void* b) const {
  auto &x = static_cast<const CallList*>(a)->calls, &y = static_cast<const CallList*>(b)->calls;
  return std::ranges::equal(x, y, [](const Call& p, const Call& q) {
    return p.target.get() == q.target.get() && p.operation == q.operation && p.argument == q.argument;
  });
}

}  // namespace engine
