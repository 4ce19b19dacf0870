// Numbers, times and lists as players read them.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace QvFormat {

// Escaped for a text in JSON or in a script. Letters beyond ASCII stay as they are.
std::string JavaScriptStringEncode(const std::string& value, bool addDoubleQuotes = false);

std::string FormatNumber(double value);                // never with an exponent
std::string FormatPrice(int64_t price, bool = false);  // the flag has no effect
std::string FormatPercent(float p);                    // 0.257 gives 25

// Joins the items with glue between them. Empty items at the start are skipped together with their glue;
// later ones are not.
std::string Implode(const std::vector<std::string>& list, const std::string& glue);

// Fills the placeholders of a format such as "{0} of {1}". Formats come from translations and content, so
// placeholders without a value, and all other braces, stay in the text as they are.
std::string Fill(const std::string& format, const std::vector<std::string>& values);
inline std::string Fill(const std::string& format, int64_t value) {
  return Fill(format, {std::to_string(value)});
}

std::string FormatTime(int value);          // at least two digits
std::string FormatTimeSpan(int64_t ticks);  // ticks of 100 ns; [days:][hours:]minutes:seconds
std::string FormatMoment(int64_t ticks);    // ticks since year 1; "2024-01-31 07:05:00"

}  // namespace QvFormat
