// Numbers, times and lists as players read them.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace QvFormat {

// Escaped for a text in JSON or in a script. Letters beyond ASCII stay as they are.
std::string JavaScriptStringEncode(const std::string& value, bool addDoubleQuotes = false);

std::string FormatPrice(int64_t price, bool = false);
std::string FormatPercent(float p);  // 0.257 gives 25

// Leading empty items leave no glue; missing ones are passed over but still get theirs.
std::string Implode(const std::vector<std::optional<std::string>>& list, const std::string& glue);

std::string FormatTime(int value);                // two digits at least
std::string FormatTimeSpan(int64_t ticks);        // [days:][hours:]minutes:seconds

}  // namespace QvFormat
