// Numbers, times and lists as players read them.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace QvFormat {

// Escaped for a text in JSON or in a script. Letters beyond ASCII stay as they are.
std::string JavaScriptStringEncode(const std::string& value, bool addDoubleQuotes = false);

std::string FormatNumber(double value);                // without an exponent, whatever its size
std::string FormatPrice(int64_t price, bool = false);  // the flag changes nothing
std::string FormatPercent(float p);                    // 0.257 gives 25

// Empty items at the start leave no glue behind; later ones do.
std::string Implode(const std::vector<std::string>& list, const std::string& glue);

// "{0} of {1}" with what belongs there. Formats are translated and authored: a place that nothing is given
// for stays as it is, and so do all other braces.
std::string Fill(const std::string& format, const std::vector<std::string>& values);
inline std::string Fill(const std::string& format, int64_t value) {
  return Fill(format, {std::to_string(value)});
}

std::string FormatTime(int value);          // two digits at least
std::string FormatTimeSpan(int64_t ticks);  // of 100 ns: [days:][hours:]minutes:seconds
std::string FormatMoment(int64_t ticks);    // since the start of year 1: "2024-01-31 07:05:00"

}  // namespace QvFormat
