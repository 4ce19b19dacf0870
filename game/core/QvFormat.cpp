#include "game/core/QvFormat.h"

#include <charconv>
#include <chrono>
#include <cstdio>

#include "engine/base/Text.h"
#include "game/core/Ticks.h"

namespace {

std::string Escaped(unsigned char c) {
  switch (c) {
    case '\b':
      return "\\b";
    case '\t':
      return "\\t";
    case '\n':
      return "\\n";
    case '\f':
      return "\\f";
    case '\r':
      return "\\r";
    case '"':
      return "\\\"";
    case '\\':
      return "\\\\";
    default:
      if (c >= ' ' && c != '\'' && c != '<' && c != '>') return std::string(1, static_cast<char>(c));
      return {'\\', 'u', '0', '0', "0123456789abcdef"[c >> 4], "0123456789abcdef"[c & 15]};
  }
}

}  // namespace

namespace QvFormat {

std::string JavaScriptStringEncode(const std::string& value, bool addDoubleQuotes) {
  const char* quote = addDoubleQuotes ? "\"" : "";
  std::string encoded = quote;
  for (char c : value) encoded += Escaped(static_cast<unsigned char>(c));
  return encoded + quote;
}

std::string FormatNumber(double value) {
  char text[400];
  return {text, std::to_chars(text, std::end(text), value, std::chars_format::fixed).ptr};
}

std::string FormatPrice(int64_t price, bool) {
  return Concat(price);
}

std::string FormatPercent(float p) {
  float percent = p * 100;  // single precision, so 0.53 gives 52
  return Concat(static_cast<int>(percent));
}

std::string Implode(const std::vector<std::string>& list, const std::string& glue) {
  std::string text;
  for (auto& item : list) {
    if (!text.empty()) text += glue;
    text += item;
  }
  return text;
}

std::string Fill(const std::string& format, const std::vector<std::string>& values) {
  std::string text;
  for (size_t at = 0; at < format.size();) {
    const size_t end = format[at] == '{' ? format.find('}', at) : std::string::npos;
    size_t place = values.size();
    if (end != std::string::npos) std::from_chars(&format[at + 1], &format[end], place);
    if (place < values.size() && format.substr(at, end + 1 - at) == Concat("{", place, "}")) {
      text += values[place];
      at = end + 1;
    } else {
      text += format[at++];
    }
  }
  return text;
}

std::string FormatTime(int value) {
  return Concat(value > 9 ? "" : "0", value);
}

std::string FormatTimeSpan(int64_t ticks) {
  int64_t seconds = ticks / 10'000'000, minutes = seconds / 60, hours = minutes / 60, days = hours / 24;
  std::string text;
  if (days > 0) text += FormatTime(static_cast<int>(days)) + ":";
  if (hours > 0) text += FormatTime(static_cast<int>(hours % 24)) + ":";
  return text + FormatTime(static_cast<int>(minutes % 60)) + ":" + FormatTime(static_cast<int>(seconds % 60));
}

std::string FormatMoment(int64_t ticks) {
  using namespace std::chrono;
  const year_month_day date(sys_days(January / 1 / 1) + days(ticks / Ticks::perDay));
  const int64_t seconds = ticks % Ticks::perDay / Ticks::perSecond;
  char text[32];
  std::snprintf(text, sizeof text, "%04d-%02u-%02u %02d:%02d:%02d", static_cast<int>(date.year()),
                static_cast<unsigned>(date.month()), static_cast<unsigned>(date.day()),
                static_cast<int>(seconds / 3600), static_cast<int>(seconds / 60 % 60),
                static_cast<int>(seconds % 60));
  return text;
}

}  // namespace QvFormat
