// Bytes as text: the standard alphabet with padding, without line breaks.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);  // nullopt if text is not valid

}  // namespace engine
