#include "engine/base/Calls.h"

#include <algorithm>
#include <charconv>

#include "engine/base/Json.h"
#include "engine/base/Types.h"

namespace engine {
namespace {

std::optional<double> ReadNumber(const std::string& text) {
  if (text == "true") return 1;
  if (text == "false") return 0;
  double number = 0;
  auto end = std::from_chars(text.data(), text.data() + text.size(), number);
  bool whole = end.ec == std::errc{} && end.ptr == text.data() + text.size();
  return whole && std::isfinite(number) ? std::optional(number) : std::nullopt;
}

// Points the call to target, if target has the operation and the operation can take the argument.
bool SetTarget(void* place, Referable* target) {
  auto& call = *static_cast<Call*>(place);
  const Operation* operation =
      target->type().Find(std::string_view(call.written).substr(0, call.written.find('(')));
  if (!operation) return false;
  auto* argument = std::get_if<std::string>(&call.argument);
  if (argument && operation->takesNumber && !ReadNumber(*argument)) return false;
  call.target = target;
  call.operation = operation;
  return true;
}

}  // namespace

double AsNumber(const Argument& argument) {
  if (auto* number = std::get_if<float>(&argument)) return *number;
  if (auto* text = std::get_if<std::string>(&argument)) return ReadNumber(*text).value_or(0);
  return 0;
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
  if (stored.is_null()) return;
  Json texts = stored.is_string() ? Json::array({stored}) : stored;
  if (!texts.is_array()) return reader.Error("expected calls, as \"path: Operation\"");

  calls.resize(texts.size());  // resized only once: references are resolved later, by address
  for (size_t i = 0; i < texts.size(); ++i) {
    std::string text = texts[i].is_string() ? texts[i].get<std::string>() : "";
    size_t colon = text.find(": "), open = text.find('(', colon);
    if (colon == text.npos || (open != text.npos && text.back() != ')')) {
      reader.Error("expected a call, as \"path: Operation\" or \"path: Operation(argument)\"");
      continue;
    }
    Call& call = calls[i];
    call.written = text.substr(colon + 2);
    if (open != text.npos) call.argument = text.substr(open + 1, text.size() - open - 2);
    reader.Refer({&call, SetTarget, call.written}, text.substr(0, colon));
  }
}

// References into a scene are written by hand, never saved by a tool.
void CallListType::Write(const void*, const void*, Json&) const {}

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
